#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a place in the daily cup earns.
struct WarRow {
    static constexpr const char* TABLE = "War";
    int Index = 0;
    int Player_Am = 0;  // players left: 1 is the winner
    std::vector<ItemCount> Reward;
    COLUMNS(WarRow, Index, Player_Am, Reward)
};

}  // namespace game
