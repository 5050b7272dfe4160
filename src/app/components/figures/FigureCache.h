#pragma once

#include <cstdint>
#include <functional>

namespace game {

/// Loads a character's skeleton into the cache without holding up the game. It calls back at once
/// when that is there already.
void cacheFigure(int64_t character, std::function<void()> loaded);

}  // namespace game
