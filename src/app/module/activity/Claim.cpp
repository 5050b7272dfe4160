/*
 * Words and greys a claim button by its reward's state: only a taken reward changes the caption,
 * so an unreached one still says "Claim".
 */
#include "app/module/activity/Claim.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"

namespace game::activity {

void showClaim(engine::Node& button, Claim claim) {
    ex::set(button,
            op().str(ixo.text(claim == Claim::TAKEN ? "common.is_claimed" : "common.claim_it")));
    ex::gray(button, claim != Claim::WAITS);
}

}  // namespace game::activity
