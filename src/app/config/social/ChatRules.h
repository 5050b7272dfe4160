#pragma once

#include <cstddef>

/// What can be said in the chat.
namespace game {

/// In characters. The input takes 64, but each link becomes some 200.
constexpr size_t LONGEST_MESSAGE = 1024;

}  // namespace game
