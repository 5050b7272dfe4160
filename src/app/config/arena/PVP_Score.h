#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A reward for a number of ladder points.
struct PVP_ScoreRow {
    static constexpr const char* TABLE = "PVP_Score";
    int Score = 0;
    std::vector<ItemCount> Reward;
    COLUMNS(PVP_ScoreRow, Score, Reward)
};

}  // namespace game
