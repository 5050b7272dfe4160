#pragma once

#include "app/events/Event.h"

/// Events of the connection to the game server. The connection centre turns them into alerts and
/// locks.
namespace game {

inline constexpr Event<> SOCKET_CONNECTED{"socket.connected", "nets"};
/// The server closed the connection.
inline constexpr Event<> SOCKET_CLOSED{"socket.closed", "nets"};
/// A connect timed out, or a send was given up.
inline constexpr Event<> SOCKET_FAILED{"socket.failed", "nets"};
/// Requests of the player's wait for their replies, or none does any more.
inline constexpr Event<> VIEW_LOCK{"view.lock", "nets"};
inline constexpr Event<> VIEW_UNLOCK{"view.unlock", "nets"};

/// The player has to be asked what to do: no connection, or no reply.
struct LinkTrouble {
    const char* reason;
};
inline constexpr Event<LinkTrouble> LINK_TROUBLE{"link.trouble", "nets"};
/// The connection works again: an open connection alert can go.
inline constexpr Event<> LINK_ALIVE{"link.alive", "nets"};

/// Why the connection failed, as the connection alert shows it.
enum class LinkError {
    None = 0,
    NotConnected = -7,
    NoReply = -8,
    SendStuck = -9,
    PeerClosed = -10,
};

}  // namespace game
