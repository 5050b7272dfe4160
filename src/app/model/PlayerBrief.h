#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "app/config/heroes/growth/Levels.h"

namespace game {

/// Another player in a few words, as chats, guilds, teams and shared fights name him. Each of them
/// adds what it knows besides; a RoleSnapshot says more.
struct PlayerBrief {
    std::string username;  ///< empty: nobody
    std::string nickname;
    int64_t sid = 0;    ///< his server, where players of several meet
    int64_t image = 0;  ///< the character of his leader
    int vip = 0;
    int level = 0;  ///< before the first rebirth
    std::vector<int> reincarnat_lev;
    int evolve = 0;

    /// Counted on through rebirths.
    int totalLv() const { return totalLevel(level, reincarnat_lev); }
};

}  // namespace game
