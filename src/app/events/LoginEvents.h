#pragma once

#include <string>

#include "app/events/Event.h"

namespace pb {
class LoginResp;
}

/// The way from the connection into the world.
namespace game {

/// Connected, while nobody is logged in yet.
inline constexpr Event<> GAME_SERVER_CONNECTED{"game.server.connected"};
/// The player's records are filled with an answer to a login, or to the choice or making of a role.
/// Services that keep something of their own take it from there.
struct LoginData {
    const pb::LoginResp& resp;
};
inline constexpr Event<LoginData> LOGIN_DATA{"login.data"};

/// The account may choose its role, or has none yet.
inline constexpr Event<> LOGIN_SELECT_ROLE{"login.select.role"};
/// Logged in again after a lost connection; the role's records are fresh.
inline constexpr Event<> LOGIN_SUCCESS{"login.success"};
inline constexpr Event<> LOGIN_CREATE_SUCCESS{"login.create.success"};
/// A role was chosen, and its records are filled.
inline constexpr Event<> LOGIN_SELECT_SUCCESS{"login.select.success"};

/// Logged out, or back to the choice of roles: the player's records are empty. Services forget what
/// they have kept of the player.
inline constexpr Event<> PLAYER_LEFT{"player.left"};

struct LoginRefusal {
    std::string code;  ///< unused: the server's word for it
};
inline constexpr Event<LoginRefusal> LOGIN_FAILED{"login.failed"};

}  // namespace game
