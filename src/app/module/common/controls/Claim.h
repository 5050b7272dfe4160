#pragma once

#include "engine/ui/Button.h"

namespace game::common {

/// How a reward stands, in the order in which lists of tasks show them.
enum class Claim { WAITS, UNREACHED, TAKEN };

/// What a button of the style "claim" says of its reward: green while that waits, grey before, and
/// a stamp once it is taken. The styles "notYet" and "claimed" show the same without a button.
void showClaim(engine::Button& button, Claim claim);

}  // namespace game::common
