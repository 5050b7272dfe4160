#pragma once

#include "engine/base/Random.h"

namespace server {

/// The game's random numbers, also as the `game::RollDice` of the lotteries.
inline int rollDice(int sides) { return int(engine::random(0, sides - 1)); }

}  // namespace server
