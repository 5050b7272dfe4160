#pragma once

#include <cstdint>

namespace game {

/// Whether a character has a figure of its own.
bool isCharacterResExist(int64_t character);

}  // namespace game
