// What the player is told when the line to the game server breaks, and when the server ends it.
// After how long a silent one counts as broken is in net/Timeouts.h.
#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/events/LoginEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/services/town/MainService.h"
#include "engine/base/Log.h"
#include "net/Nets.h"

namespace game {

void CenterNotify::failed() {
    showConnectPanel("Game Failed");
    ixo.evt->post(LOGIN_FAILED, {});
}

void CenterNotify::closed() {
    hideLoading();
    if (farewell_ == Farewell::OWN_WISH) {
        farewell_ = Farewell::NONE;
        return;
    }
    // An idle player learns of it with his next request; one who waits for a reply sends none.
    if (checkAutoConnect || nets.socket.busying()) showConnectPanel("Game Closed");
}

void CenterNotify::showConnectPanel(const char* reason) {
    hideLoading();
    if (farewell_ == Farewell::KICKED_OUT) return;
    engine::logInfo("center", reason);
    const bool backToLogin = !ixo.ms->isPlayerFree() || (loggedIn_ && build.FORCE_TO_LOGIN);
    ixo.game->open_connect_alert(backToLogin, int(nets.socket.takeError()));
}

void CenterNotify::kickedOut(const std::string& reason, const std::string& message) {
    farewell_ = Farewell::KICKED_OUT;
    nets.socket.close();
    if (reason == "NeedLogin")
        return ixo.game->showMsg(ixo.text("login.signed_out_title"), message,
                                 [] { ixo.sdk->exit_game(); });
    ixo.game->showMsg("", ixo.text("login.signed_out_elsewhere"), [this] { logout(true, false); });
}

}  // namespace game
