#pragma once

namespace game {

/// The key of a chat list: its channel on the wire plus one.
struct ChatKey {
    enum Key : int {
        WORLD = 1,
        PRIVATE,
        GUILD,
        WAR = 5,   ///< all who fight for a guild's territory
        WAR_SIDE,  ///< those of the player's side
        TEAM,
        INFLUENCE,
        WEDDING
    };
};

}  // namespace game
