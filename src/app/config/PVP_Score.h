#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// A reward for a number of ladder points.
struct PVP_ScoreRow {
    static constexpr const char* TABLE = "PVP_Score";
    int Score = 0;
    std::vector<ItemCount> Reward;
    template <class Columns>
    static void columns(Columns& c) {
        c("Score", &PVP_ScoreRow::Score)("Reward", &PVP_ScoreRow::Reward);
    }
};

}  // namespace game
