#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a member earns for the ore that they gave.
struct Influence_RewardRow {
    static constexpr const char* TABLE = "Influence_Reward";
    int ID = 0;
    int64_t Donate = 0;  // the upper end of the band
    std::vector<ItemCount> Reward;
    COLUMNS(Influence_RewardRow, ID, Donate, Reward)
};

}  // namespace game
