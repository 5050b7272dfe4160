/*
 * Sets a claim button's title and greys it unless the reward waits; UNREACHED shares the title of
 * WAITS.
 */
#include "app/module/common/controls/Claim.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"

namespace game::common {

void showClaim(engine::Button& button, Claim claim, ClaimWords words) {
    button.setTitle(ixo.text(claim == Claim::TAKEN ? words.taken : words.waits));
    ex::gray(button, claim != Claim::WAITS);
}

}  // namespace game::common
