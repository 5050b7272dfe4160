#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "app/events/EventManager.h"
#include "app/manager/connection/CenterPushes.h"
#include "app/manager/connection/CenterTick.h"
#include "app/manager/sdk/PayService.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/UserInfoCache.h"
#include "engine/scene/Timers.h"

namespace pb {
class LoginResp;
}

namespace game {

/// The player's way to the game server and back (`ixo.center`): connects, logs in, lets a role be
/// chosen or made, and logs in again by itself once the player has asked for a new connection
/// (Login.cpp); asks him when the connection is lost (LostConnection.cpp). Its events are in
/// LoginEvents.h.
class CenterNotify {
public:
    CenterNotify();

    /// To the server that the account has chosen.
    void connectGameServer();

    struct Credentials {
        std::string username;
        std::string key;
        int64_t sid = 0;
        std::string version;
    };
    void login(const Credentials& credentials);
    void requestRoleSelect(int64_t slot);
    struct NewRole {
        std::string rolename;
        int image = 0;  ///< of the two looks
        int64_t rid = 1;
    };
    void requestRoleCreate(const NewRole& role);
    /// After a role was chosen: asks for the player's friends, then lets the player in.
    void onLogin(std::function<void()> enter);

    /// Leaves the server and forgets the player.
    void logout(bool toLogin, bool resetSdk);
    /// Back to the choice of roles; the connection stays.
    void changerole();

    /// Asks the player what to do about a lost connection. The reason is for the log.
    void showConnectPanel(const char* reason);
    /// The spinner over everything.
    void showLoading();
    void hideLoading();

    bool loggedIn() const { return loggedIn_; }
    /// Set by the town while the player is in the world.
    bool inGame = false;
    /// Whether the connection alert opens at once when the server closes the connection.
    bool checkAutoConnect = false;

    CenterPushes pushes;
    CenterTick tick;
    PayService payments;

private:
    void relogin();
    template <class Request>
    void fillDevice(Request& request);
    int64_t platform() const;

    void connected();
    void failed();
    void closed();
    void kickedOut(const std::string& reason, const std::string& message);
    void answered(const pb::LoginResp& resp);
    void accepted(const pb::LoginResp& resp);
    void readRole(const pb::LoginResp& resp);
    void refused(const pb::LoginResp& resp);
    void roleLost(const pb::LoginResp& resp);
    void setClock(const pb::LoginResp& resp);
    void forgetPlayer(UserInfoCache::Leaving leaving);

    ListenerSet listeners_;
    engine::TimerSet timers_;
    std::weak_ptr<engine::Node> loading_;

    Credentials credentials_;
    int64_t rid_ = 0;  ///< the role's slot; 0 before one was chosen
    std::optional<DeviceInfo> device_;
    bool loggedIn_ = false;
    bool isNewcomer_ = false;   ///< the role hadn't been played before
    bool resumesRole_ = false;  ///< the next login's reply should bring the role back
    /// Why the player need not be told that the connection ends.
    enum class Farewell {
        NONE,
        OWN_WISH,
        KICKED_OUT,  ///< he has been told, and is on his way out
    } farewell_ = Farewell::NONE;
};

}  // namespace game
