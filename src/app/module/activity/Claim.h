#pragma once

#include "engine/scene/Node.h"

namespace game::activity {

/// How a reward stands, in the order in which lists of tasks show them.
enum class Claim { WAITS, UNREACHED, TAKEN };

/// Grey and deaf to taps, or as usual.
void setUsable(engine::Node& button, bool usable);
/// A button that says "Claim" or "Claimed", and is grey unless the reward waits.
void showClaim(engine::Node& button, Claim claim);

}  // namespace game::activity
