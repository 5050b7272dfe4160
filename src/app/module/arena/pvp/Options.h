#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/config/arena/CupRules.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/arena/PvpData.h"
#include "app/model/heroes/CharacterRecord.h"
#include "app/model/heroes/FormationData.h"

namespace game {
struct ResourceSummary;
}

/// The arena: its hub, the ladder and the daily cup.
namespace game::pvp {

enum PvpType : int { HUB, LADDER, CUP, COMPETITION, INFLUENCE };

struct PvpOptions {
    PvpType pvpType = HUB;             ///< the page to go on to at once
    std::optional<int> subIndex = {};  ///< for the cup's screen, after a replay
    int result = 0;                    ///< unused: winner of the ladder battle just fought
};
inline constexpr Screen<PvpOptions> PVP{"Pvp"};

/// A special robot of the ladder was beaten.
struct PvpOnlineOptions {
    int data = 0;                                        ///< its row of Sprobot
    std::shared_ptr<const ResourceSummary> reward = {};  ///< applied already, or null
};
inline constexpr Screen<PvpOnlineOptions> PVP_ONLINE{"PvpOnline"};

/// Shows the list that `ixo.user->pvp` holds; the hub fetches it first.
inline constexpr Screen<> PVP_LADDER{"PvpLadder"};

/// Another player's leader and team.
struct PvpDetailOptions {
    std::string username = {}, nickname = {};
    HeroRecord leader = {};
    Formation team = {};
    std::vector<CharacterRecord> pet_list = {};  ///< at least id, level, star and evolve of each
    bool simple = false;                         ///< without rank and fight button
    std::optional<int> vip_level = {}, win_times = {};

    // Of somebody on the ladder.
    int rank = 0, myRank = 0;
    /// Only with this is there a fight button. It tells the player why it says no.
    std::function<bool()> checkFightCD = {};
};
inline constexpr Screen<PvpDetailOptions> PVP_DETAIL{"PvpDetail"};

struct PvpRecordOptions {
    std::vector<PvpData::FightRecord> data = {};
};
inline constexpr Screen<PvpRecordOptions> PVP_RECORD{"PvpRecord"};

/// The rewards for points, and those for the best rank.
inline constexpr Screen<> PVP_INTEGRAL{"PvpIntegaral"};
inline constexpr Screen<> PVP_RANK{"PvpRank"};

/// The best of the ladder.
struct PvpChartsOptions {
    int rank = 0;                              ///< the player's; 0 for none
    std::vector<RoleBaseInfo> role_list = {};  ///< from rank 1 down
};
inline constexpr Screen<PvpChartsOptions> PVP_CHARTS{"PvpCharts"};

struct PvpCupOptions {
    PvpOptions data = {};                 ///< with a `subIndex` it opens on the finals
    CupPart index = CupPart::OWN_FIGHTS;  ///< to ask for first
};
inline constexpr Screen<PvpCupOptions> PVP_CUP{"PvpCup"};

}  // namespace game::pvp
