#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/model/RoleSnapshot.h"

namespace game {

/// The account, and the server where it plays. A change of role leaves it as it is.
struct UserData {
    /// One of the roles that an account may have on a server.
    struct RoleSlot {
        ServerTime last_login_time;        ///< none: never played
        std::optional<RoleSnapshot> data;  ///< none: the slot is free
    };

    std::string account;
    std::string version = "1.0.0";  ///< unused
    int64_t serverid = 0;           ///< 0 until one was chosen
    std::string servername;
    std::string serverip;
    int serverport = 0;
    std::string serverstatus;

    // From the answer to the login.
    int64_t roleid = 0;    ///< unused
    std::string username;  ///< the role's own name on the server; players see the nickname
    std::string key;       ///< unused
    std::vector<RoleSlot> snaps;
    int blocked = 0;         ///< unused
    std::string client_ver;  ///< unused
    std::string ip;          ///< unused
    std::string mcc;         ///< unused

    bool enter_game = false;  ///< unused: the player has been in town since the game was started
};

}  // namespace game
