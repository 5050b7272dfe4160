#pragma once

#include "app/config/table/Values.h"
#include "engine/ui/Button.h"

namespace game::common {

/// How a reward stands, in the order in which lists of tasks show them.
enum class Claim { WAITS, UNREACHED, TAKEN };

struct ClaimWords {
    TextName waits = "common.claim_it";  ///< and before
    TextName taken = "common.is_claimed";
};

/// What a button of the style "claim" says of its reward: green while that waits, grey before and
/// once it is taken. The styles "onGrey" and "claimed" tell the same without a button.
void showClaim(engine::Button& button, Claim claim, ClaimWords words = {});

}  // namespace game::common
