#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a band of places earns in a ranking of combat power or of recharges.
struct Activity_PaiMing_RewardRow {
    static constexpr const char* TABLE = "Activity_PaiMing_Reward";
    int INDEX = 0;
    int64_t Activity_ID = 0;
    int Rank_Bottom = 0;  ///< the best place of the band
    int Rank_Top = 0;     ///< the last
    std::vector<ItemCount> Reward;
    COLUMNS(Activity_PaiMing_RewardRow, INDEX, Activity_ID, Rank_Bottom, Rank_Top, Reward)
};

}  // namespace game
