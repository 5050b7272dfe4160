#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a team of one tier wins and loses against each of the six tiers.
struct Team_Fight_GoalRow {
    static constexpr const char* TABLE = "Team_Fight_Goal";
    int Rank = 0;
    std::vector<int> QT;
    std::vector<int> BY;
    std::vector<int> HJ;
    std::vector<int> BJ;
    std::vector<int> ZS;
    std::vector<int> WZ;
    COLUMNS(Team_Fight_GoalRow, Rank, QT, BY, HJ, BJ, ZS, WZ)
};

}  // namespace game
