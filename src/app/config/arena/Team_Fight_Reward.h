#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a reward of the competition is for.
enum class TeamRewardKind { TIER = 1, SEASON_END = 2, FIGHTS = 3 };

/// A reward of the team competition.
struct Team_Fight_RewardRow {
    static constexpr const char* TABLE = "Team_Fight_Reward";
    int Index = 0;
    TeamRewardKind Type = TeamRewardKind::TIER;
    int Para = 0;  // the tier, or the number of fights
    std::vector<ItemCount> Reward;
    COLUMNS(Team_Fight_RewardRow, Index, Type, Para, Reward)
};

}  // namespace game
