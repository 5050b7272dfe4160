#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/extension/mvc/Screen.h"
#include "app/model/CharacterRecord.h"
#include "app/model/FormationData.h"

namespace pb {
class ResourceSync;
}

/// The arena: its hub, the ladder and the daily cup.
namespace game::pvp {

struct PvpOptions {
    int pvpType = 0;  ///< goes on at once: 1 ladder, 2 daily cup, 3 team competition, 4 influence
    std::optional<int> subIndex = {};  ///< for the cup's screen, after a replay
    int result = 0;                    ///< winner of the ladder battle just fought
};
inline constexpr Screen<PvpOptions> PVP{"Pvp"};

/// A special robot of the ladder was beaten.
struct PvpOnlineOptions {
    int data = 0;                                         ///< its row of Sprobot
    std::shared_ptr<const pb::ResourceSync> reward = {};  ///< for the screen to apply, or null
};
inline constexpr Screen<PvpOnlineOptions> PVP_ONLINE{"PvpOnline"};

/// Another player's leader and team.
struct PvpDetailOptions {
    std::string username = {}, nickname = {};
    HeroRecord leader = {};
    Formation team = {};
    std::vector<CharacterRecord> pet_list = {};  ///< at least id, level, star and evolve of each
    bool simple = false;                         ///< without rank and fight button
};
inline constexpr Screen<PvpDetailOptions> PVP_DETAIL{"PvpDetail"};

}  // namespace game::pvp
