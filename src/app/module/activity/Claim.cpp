#include "app/module/activity/Claim.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"

namespace game::activity {

void setUsable(engine::Node& button, bool usable) {
    button.setEnabled(usable);
    button.setEffect(usable ? std::nullopt : std::optional(engine::Effect::Grey));
}

void showClaim(engine::Node& button, Claim claim) {
    constexpr int64_t CLAIM = 300063, CLAIMED = 300064;
    ex::set(button, op().str(ixo.string(claim == Claim::TAKEN ? CLAIMED : CLAIM)));
    setUsable(button, claim == Claim::WAITS);
}

}  // namespace game::activity
