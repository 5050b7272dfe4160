#pragma once

#include "engine/scene/Node.h"

namespace game::activity {

/// How a reward stands, in the order in which lists of tasks show them.
enum class Claim { WAITS, UNREACHED, TAKEN };

/// A button that says "Claim" or "Claimed", and is grey unless the reward waits.
void showClaim(engine::Node& button, Claim claim);

}  // namespace game::activity
