#pragma once

#include <string>

#include "app/extension/mvc/Screen.h"

/// The team competition.
namespace game::pvp2 {

struct TeamListOptions {
    std::string searchid = {};  ///< a team to look for
};
inline constexpr Screen<TeamListOptions> TEAM_LIST_COMPETITION{"TeamListCompetition"};
inline constexpr Screen<> MAIN_COMPETITION{"MainCompetition"};
inline constexpr Screen<> FIGHT_COMPETITION{"FightCompetition"};
inline constexpr Screen<> OVER_COMPETITION{"OverCompetition"};

/// The team has changed its tier.
struct TierChangeOptions {
    int pre = 0;
    int cur = 0;
};
inline constexpr Screen<TierChangeOptions> SPECIAL_COMPETITION{"SpecialCompetition"};

}  // namespace game::pvp2
