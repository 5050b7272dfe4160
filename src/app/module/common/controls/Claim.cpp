#include "app/module/common/controls/Claim.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "engine/draw/Pictures.h"

namespace game::common {

using namespace engine;

void showClaim(Button& button, Claim claim) {
    constexpr Color GREEN{165, 240, 122};
    constexpr double TILT = -8;
    const bool taken = claim == Claim::TAKEN;
    button.setTitle(ixo.text(taken ? "common.is_claimed" : "common.claim_it"));
    button.title().setTextColor(taken ? GREEN : WHITE);
    button.setDisabledPicture(taken ? pictures::find("View/Common/kit/claimed.png") : Picture());
    button.setRotation(taken ? TILT : 0);
    ex::gray(button, claim != Claim::WAITS);
}

}  // namespace game::common
