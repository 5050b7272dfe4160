#pragma once

#include <algorithm>

/// How many stars a won fight brings.
namespace game {

/// The most stars that a stage gives; with them it can be swept.
inline constexpr int ALL_STARS = 5;

/// One less for each hero of the player's that has fallen, but at least one.
constexpr int fightStars(int fallen) { return std::max(1, ALL_STARS - fallen); }

}  // namespace game
