// The way to the game server and into a role, and the way out again.
#include "app/model/parse/Login.h"

#include "app/BuildConfig.h"
#include "app/events/LoginEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/requests/ViewRequests.h"
#include "app/model/RoleData.h"
#include "app/model/TimeData.h"
#include "app/model/UserData.h"
#include "app/model/parse/Take.h"
#include "app/module/heroes/create/Options.h"
#include "app/module/login/Options.h"
#include "app/module/town/main/Options.h"
#include "app/services/login/CenterServer.h"
#include "app/services/social/FriendManager.h"
#include "engine/platform/Platform.h"
#include "net/Nets.h"
#include "proto/login.pb.h"

namespace game {

// ---- the way in --------------------------------------------------------------------------------

void CenterNotify::connectGameServer() {
    // The loading sign stays until connected(), closed() or the connect panel hides it.
    showLoading();
    nets.socket.connect(ixo.user->user.serverip, ixo.user->user.serverport);
}

// An earlier farewell is forgotten here, or it would silence the next loss of the line. loggedIn_
// outlives a broken connection, so a player who was in is logged in again with the kept
// credentials; anyone else waits for a listener of the event to call login().
void CenterNotify::connected() {
    farewell_ = Farewell::NONE;
    hideLoading();
    if (loggedIn_)
        relogin();
    else
        ixo.evt->post(GAME_SERVER_CONNECTED);
}

void CenterNotify::login(const Credentials& credentials) {
    credentials_ = credentials;
    relogin();
}

// Serves the first login as well as a later one: only loggedIn_ decides whether the old role is
// named and the request marked as a reconnect.
void CenterNotify::relogin() {
    tick.restart();
    nets.socket.setUserName(credentials_.username);
    pb::LoginReq req;
    req.set_user_name(credentials_.username);
    req.set_key(credentials_.key);
    req.set_sid(credentials_.sid);
    req.set_version(credentials_.version);
    if (loggedIn_) {
        req.set_rid(rid_);
        req.set_reconnect(1);
    }
    // Noted when the request is made, for answered() to judge the reply by. With rid_ 0 no role
    // was chosen yet, so there is none to lose.
    resumesRole_ = loggedIn_ && rid_ > 0;
    fillDevice(req);
    nets.request("login", req);
}

void CenterNotify::requestRoleSelect(int64_t slot) {
    const auto& snaps = ixo.user->user.snaps;
    // Slots count from 1: slot 3 reads snaps[2]. A slot outside the list makes no newcomer, and
    // the range is tested first so that the index is valid.
    isNewcomer_ =
        slot >= 1 && slot <= std::ssize(snaps) && !snaps[size_t(slot) - 1].last_login_time;
    pb::SelectRoleReq req;
    req.set_rid(slot);
    req.set_platform(platform());
    nets.request("select.role", req);
}

void CenterNotify::requestRoleCreate(const NewRole& role) {
    pb::CreateRoleReq req;
    if (!role.rolename.empty()) req.set_role_name(role.rolename);
    if (role.image) req.set_image(role.image);
    req.set_rid(role.rid);
    req.set_flag(build.is("vozz_j") || build.is("lindo_j") ? 9999 : 0);
    fillDevice(req);
    nets.request("create.role", req);
}

void CenterNotify::onLogin(std::function<void()> enter) { ixo.friends->renew(std::move(enter)); }

// A template because the login and role creation messages share these setters but no common type.
// The device is asked about once and the answer kept; without SDK support an empty DeviceInfo is
// sent.
template <class Request>
void CenterNotify::fillDevice(Request& request) {
    if (!device_) device_ = ixo.sdk->os_supports() ? ixo.sdk->get_devices_info() : DeviceInfo();
    request.set_device_type(device_->device_model);
    request.set_resolution(device_->resolution);
    request.set_os_type(engine::platform::name());
    request.set_isp(device_->carrier);
    request.set_net(device_->network_type);
    request.set_mcc(device_->mcc);
    request.set_account("");
    request.set_platform(platform());
}

// Packs two numbers into one: center 3 with channel 25 gives 30025. A channel of 10,000 or more
// would run into the center's digits.
int64_t CenterNotify::platform() const {
    const int channel = build.is("tramel") ? ixo.sdk->get_tramel_channel() : build.CHANNEL_TYPE;
    return ixo.centerServer->CENTER_PLATFORM * 10'000 + channel;
}

// ---- what the server says to it ----------------------------------------------------------------

void CenterNotify::answered(const pb::LoginResp& resp) {
    if (resp.func_banned_size() > 0)
        ixo.module->parseBanned({resp.func_banned().begin(), resp.func_banned().end()});
    const bool accepts = resp.result() == "OK";
    // The flag is cleared as it is read, so that it judges one reply only. An OK with rid 0 is a
    // lost role after a reconnect, but a normal way to role selection at a first login.
    if (std::exchange(resumesRole_, false) && !(accepts && resp.rid() > 0)) return roleLost(resp);
    accepts ? accepted(resp) : refused(resp);
}

/// Every other request of a player without his role would be refused.
void CenterNotify::roleLost(const pb::LoginResp& resp) {
    const std::string& result = resp.result();
    if (result == "VER_ERR" && ixo.sdk->os_supports()) return refused(resp);  // that ends the game
    // OK can arrive here only without a role, so it says no more about the cause than an empty
    // result does.
    const bool unknown = result.empty() || result == "OK" || result == "NODATA";
    const std::string why = unknown               ? ixo.text("common.role_lost")
                            : result == "VER_ERR" ? ixo.text("login.version_too_old")
                            : result == "BLOCKED" ? ixo.text("login.account_locked")
                                                  : result;
    // Set before the socket closes: showConnectPanel() then stays quiet, and the player gets this
    // message instead of an offer to reconnect.
    farewell_ = Farewell::KICKED_OUT;
    nets.socket.close();
    ixo.game->showMsg("", why, [this] { logout(true, false); });
}

// Three kinds of reply end here, told apart by req_type: a created role, a chosen role (whatever
// is neither CREATE_ROLE nor LOGIN) and the login itself. Only the login renews the account's key
// and version and sets loggedIn_. rid_ is stored for all three, since the next relogin() names it.
void CenterNotify::accepted(const pb::LoginResp& resp) {
    rid_ = resp.rid();
    UserData& account = ixo.user->user;
    if (resp.has_user_name()) account.username = resp.user_name();
    if (resp.req_type() == "CREATE_ROLE") {
        readLogin(resp);
        return ixo.evt->post(LOGIN_CREATE_SUCCESS);
    }
    if (resp.req_type() != "LOGIN") {
        // A choice that was cut short has left its role in the records.
        if (!ixo.user->role.username.empty()) forgetPlayer(UserInfoCache::Leaving::CHANGE_ROLE);
        setClock(resp);
        readRole(resp);
        return ixo.evt->post(LOGIN_SELECT_SUCCESS);
    }
    account.roleid = rid_;
    account.key = resp.key();
    account.version = resp.version();
    setClock(resp);
    // Without a positive interval the present one stays.
    if (resp.heart_interval() > 0) tick.setHeartInterval(resp.heart_interval());
    loggedIn_ = true;
    readRole(resp);
    ixo.evt->post(rid_ > 0 ? LOGIN_SUCCESS : LOGIN_SELECT_ROLE);
}

/// The server counts every try to come in, also those whose replies were lost.
void CenterNotify::readRole(const pb::LoginResp& resp) {
    readLogin(resp);
    // Must follow readLogin(), so that the 1 stands whatever count the reply brought.
    if (isNewcomer_) ixo.user->role.ext_info.login_times = 1;
}

void CenterNotify::refused(const pb::LoginResp& resp) {
    const std::string& result = resp.result();
    if (result == "NODATA") {
        // The account counts as logged in although it has no role, so a new connection will log in
        // again by itself.
        loggedIn_ = true;
        setClock(resp);
        return ixo.evt->post(LOGIN_SELECT_ROLE);
    }
    // This and the next two refusals end with a tip: LOGIN_FAILED is not posted for them.
    if (result == "NICKNAME_EXIST") return ixo.game->showTip(ixo.text("common.name_taken"));
    if (result == "NICKNAME_ERR") return ixo.game->showTip(ixo.text("common.name_bad_characters"));
    if (result == "BLOCKED") return ixo.game->showTip(ixo.text("login.account_locked"));
    if (result == "VER_ERR")
        return ixo.game->showMsg("", ixo.text("login.version_too_old"), [] {
            if (ixo.sdk->os_supports()) ixo.sdk->exit_game();
        });
    ixo.evt->post(LOGIN_FAILED, {result});
}

void CenterNotify::setClock(const pb::LoginResp& resp) {
    if (resp.has_timezone_diff()) ixo.time->setTimezoneDiff(resp.timezone_diff());
    // Without a time in the reply the clock keeps running as it was, though the time zone may have
    // changed.
    if (!resp.has_nowtime()) return;
    ServerTime now;
    take(now, resp.nowtime());
    ixo.time->set(now);
}

// ---- the way out -------------------------------------------------------------------------------

void CenterNotify::logout(bool toLogin, bool resetSdk) {
    // Must come before the close: closed() takes this farewell as the sign to say nothing, and
    // then clears it.
    farewell_ = Farewell::OWN_WISH;
    loggedIn_ = inGame = false;
    tick.restart();
    credentials_ = {};
    rid_ = 0;
    nets.socket.clearQueue();
    nets.socket.close();
    ixo.requests->clear();
    if (resetSdk && ixo.sdk->os_supports()) ixo.sdk->reset();
    forgetPlayer(UserInfoCache::Leaving::LOGOUT);
    if (!toLogin) return;
    timers_.nextFrame([] {
        ixo.layers->unlockUI("logout", true);
        ixo.game->openScene(login::LOGIN, {}, {.image_index = 1});
    });
}

// Unlike logout(), this keeps the connection, the credentials and loggedIn_, so the next role is
// chosen over the same line. Role selection is loaded only after the old player's records are
// reset.
void CenterNotify::changerole() {
    inGame = false;
    rid_ = 0;  // a new connection must not bring back the role that was left
    ixo.layers->unlockUI("change.role", true);
    ixo.game->openScene(town::MAIN_EMPTY);
    forgetPlayer(UserInfoCache::Leaving::CHANGE_ROLE);
    ixo.game->loadUI(create::SELECT_ROLE, {.ischange = true});
}

// Listeners of PLAYER_LEFT find the records already reset, so they can't read the old player's
// data from them.
void CenterNotify::forgetPlayer(UserInfoCache::Leaving leaving) {
    ixo.user->reset(leaving);
    ixo.evt->post(PLAYER_LEFT);
}

}  // namespace game
