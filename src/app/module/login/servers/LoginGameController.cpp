/*
 * Lets the player enter the game server that ixo.user->user names. chooseServer() settles the
 * server id and copies that server's entry into the user data, from which showServer(), start()
 * and connected() read. start() only asks for the connection; GAME_SERVER_CONNECTED then leads to
 * connected(), which sends the login, and LOGIN_SELECT_ROLE leads on to the choice of a role.
 * LOGIN_FAILED makes the start button touchable again.
 */
#include "app/module/login/servers/LoginGameController.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/LoginEvents.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/model/GameSettings.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/heroes/create/Options.h"
#include "app/module/login/Options.h"
#include "app/module/login/servers/ServerStatus.h"
#include "app/services/login/CenterServer.h"
#include "net/Nets.h"

namespace game::login {

namespace {

constexpr engine::Color NAME_COLOR{253, 202, 109, 255};

void remember(int server) {
    ixo.sets->add("server_id", std::to_string(server));
    ixo.sets->save();
}

}  // namespace

void LoginGameController::viewDidLoad() {
    view()
        .get("centerButton")
        .setVisible(ixo.sdk->os_supports() && ixo.sdk->issupport_user_center());
    view().click("centerButton", [] { ixo.sdk->enter_user_center(); });
    view().click("startButton", [this] { start(); });
    view().click("listButton", [this] { goTo(LOGIN_LIST); });
    view().click("accButton", [this] { changeAccount(); });
    // Has to come before showServer(), which reads the name and status that are filled in here.
    chooseServer();
    showServer();
}

void LoginGameController::onEnter() {
    ixo.evt->regist(this, GAME_SERVER_CONNECTED, [this] { connected(); });
    ixo.evt->regist(this, LOGIN_SELECT_ROLE, [this] { goTo(create::SELECT_ROLE); });
    ixo.evt->regist(this, LOGIN_FAILED, [this] { canStart(true); });
}

// The id comes from the user data if it is set there, as after a choice in the list, then from the
// saved server_id, then from the online server. With 12 saved but no server 12 to be found, the
// online server, say 7, is taken and saved in its place. Without an online server the user data
// stays as it was.
void LoginGameController::chooseServer() {
    UserData& user = ixo.user->user;
    const ServerEntry* const online = ixo.centerServer->getOnlineServer();
    if (!online) return;
    if (user.serverid == 0) {
        const auto last = ixo.sets->get("server_id");
        // atoi gives 0 for text that doesn't begin with a number; that 0 goes through the same
        // lookup below as other ids.
        user.serverid = last ? std::atoi(last->c_str()) : online->id;
    }
    const ServerEntry* server = ixo.centerServer->getServer(user.serverid);
    if (!server) {
        server = online;
        // The placeholder for a list that didn't come takes nobody's place.
        if (server->id != 0) remember(server->id);
    }
    user.serverid = server->id;
    user.servername = server->name;
    user.serverip = server->ip;
    user.serverport = server->port;
    user.serverstatus = server->status;
}

void LoginGameController::showServer() {
    const UserData& user = ixo.user->user;
    view().replace("serverTxt", ex::richLabel(op().str(shownName(user.servername))
                                                  .strColor(NAME_COLOR)
                                                  .fontSize(24)
                                                  .ignoreSize(true)));
    showStatus(user.serverstatus, view().get<engine::Label>("statusTxt"),
               view().get<engine::Sprite>("statusImage"));
}

// ---- to the server -----------------------------------------------------------------------------

void LoginGameController::canStart(bool can) { view().get("startButton").setTouch(can); }

// Both refusals return before delayEnable(), remember() and the connection, so a server that can't
// be entered isn't saved here.
void LoginGameController::start() {
    const UserData& user = ixo.user->user;
    if (user.serverstatus == "offline") return ixo.game->showTip(ixo.text("login.server_asleep"));
    if (user.serverstatus == "maintain")
        return ixo.game->showTip(ixo.centerServer->SERVER_MSG.empty()
                                     ? ixo.text("login.server_closed")
                                     : ixo.centerServer->SERVER_MSG);
    ex::delayEnable(view().get<engine::Button>("startButton"));
    remember(int(user.serverid));
    ixo.center->connectGameServer();
}

void LoginGameController::connected() {
    if (ixo.sdk->os_supports() && build.SDK_FLAG) ixo.sdk->tracking_entergame();
    ixo.tracking->tell_entergame();
    const UserData& user = ixo.user->user;
    // The account goes out as both username and key, with the server id that chooseServer()
    // settled.
    ixo.center->login({.username = user.account,
                       .key = user.account,
                       .sid = user.serverid,
                       .version = ixo.centerServer->LOCAL_VERSION_CODE});
}

void LoginGameController::changeAccount() {
    // A publisher's logout comes back as an event, which leads to the login.
    ixo.sdk->os_supports() ? ixo.sdk->logout() : goTo(LOGIN_ACCOUNT);
}

}  // namespace game::login
