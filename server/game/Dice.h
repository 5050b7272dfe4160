#pragma once

#include "engine/base/Random.h"

namespace server {

/// The game's random numbers, for `game::drawLottery` and its kin.
inline int rollDice(int sides) { return int(engine::random(0, sides - 1)); }

}  // namespace server
