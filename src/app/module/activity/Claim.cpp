#include "app/module/activity/Claim.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"

namespace game::activity {

void showClaim(engine::Node& button, Claim claim) {
    constexpr int64_t CLAIM = 300063, CLAIMED = 300064;
    ex::set(button, op().str(ixo.string(claim == Claim::TAKEN ? CLAIMED : CLAIM)));
    ex::gray(button, claim != Claim::WAITS);
}

}  // namespace game::activity
