/*
 * Connects the events of the link and the messages about login to the methods that handle them,
 * and keeps hold of the loading spinner. The constructor makes all these connections; the spinner
 * is held weakly between showLoading and hideLoading, so it may vanish in between without harm.
 */
#include "app/manager/connection/CenterNotify.h"

#include "app/Service.h"
#include "app/events/LoginEvents.h"
#include "app/manager/GameManager.h"
#include "net/Nets.h"
#include "proto/login.pb.h"

namespace game {

CenterNotify::CenterNotify() : listeners_(*ixo.evt) {
    listeners_.add(SOCKET_CONNECTED, [this] { connected(); });
    listeners_.add(SOCKET_FAILED, [this] { failed(); });
    listeners_.add(SOCKET_CLOSED, [this] { closed(); });
    listeners_.add(VIEW_LOCK, [this] { showLoading(); });
    listeners_.add(VIEW_UNLOCK, [this] { hideLoading(); });
    listeners_.add(LINK_TROUBLE, [this](const LinkTrouble& t) { showConnectPanel(t.reason); });
    listeners_.add(LINK_ALIVE, [] { ixo.game->close_connect_alert(); });
    listeners_.add(REQUEST_REFUSED,
                   [](const Refusal& r) { ixo.game->showMsg(ixo.text("common.error"), r.text); });
    listeners_.add(LOGIN_SUCCESS, [this] {
        tick.skipRefresh();
        nets.socket.checkQueue();
    });
    listeners_.add(SDK_LOGOUT, [this] { logout(true, true); });

    // Login, creating a role and choosing one share a reply type, so answered() has to tell the
    // cases apart.
    for (const char* keyword : {"login", "create.role", "select.role"})
        nets.addHandle(keyword, [this](const pb::LoginResp& resp) { answered(resp); });
    nets.addHandle("kick.out", [this](const pb::KickOutNotify& notify) {
        kickedOut(notify.reason(),
                  notify.has_msg() ? notify.msg() : ixo.text("login.sign_in_again"));
    });
}

void CenterNotify::showLoading() {
    if (Controller* screen = ixo.game->showDataLoadingUI()) loading_ = screen->weak_from_this();
}

void CenterNotify::hideLoading() {
    // The link is emptied before closing, so a second call finds nothing to close. The cast holds
    // because showLoading stores nothing but a Controller.
    if (const auto screen = std::exchange(loading_, {}).lock())
        static_cast<Controller&>(*screen).close();
}

const Service centerNotify{&Registry::center};

}  // namespace game
