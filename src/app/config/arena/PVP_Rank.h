#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A reward for the best rank that the player ever had on the ladder.
struct PVP_RankRow {
    static constexpr const char* TABLE = "PVP_Rank";
    int RANK = 0;
    int COLOUR = 0;  // style of its card
    std::vector<ItemCount> REWARD;
    COLUMNS(PVP_RankRow, RANK, COLOUR, REWARD)
};

}  // namespace game
