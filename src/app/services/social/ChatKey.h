#pragma once

namespace game {

/// The key of a chat list: its channel on the wire plus one.
struct ChatKey {
    enum Key : int {
        WORLD = 1,
        PRIVATE,
        GUILD,
        WAR_ATTACKERS = 5,
        WAR_DEFENDERS,
        TEAM,
        INFLUENCE,
        WEDDING
    };
};

}  // namespace game
