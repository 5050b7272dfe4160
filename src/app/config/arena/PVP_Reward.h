#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// The daily reward of a band of ladder ranks, shown on the help screen.
struct PVP_RewardRow {
    static constexpr const char* TABLE = "PVP_Reward";
    int ID = 0;
    Range RANK;
    std::vector<ItemCount> ITEM;
    COLUMNS(PVP_RewardRow, ID, RANK, ITEM)
};

}  // namespace game
