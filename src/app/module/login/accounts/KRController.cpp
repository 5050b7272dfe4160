#include "app/module/login/accounts/KRController.h"

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/SdkEvents.h"
#include "app/module/login/Options.h"
#include "engine/base/Json.h"

namespace game::login {

void KRController::init() {
    arguments(KR).panelname == "startpanel" ? showStartPanel() : showFirstPanel();
}

bool KRController::popSelfBySystem() {
    // Whoever leaves here wants to sign in some other time: the account screen offers it again.
    const engine::Json nothing;
    ixo.evt->post(SDK_LOGIN, {SdkCode::CANCEL, "", "", nothing});
    return popSelf();
}

}  // namespace game::login
