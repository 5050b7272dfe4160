#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// The chest for a damage dealt to the wedding boss.
struct Marriage_BLRow {
    static constexpr const char* TABLE = "Marriage_BL";
    int ID = 0;
    int64_t StageID = 0;
    Range Damage;
    std::vector<ItemCount> Reward;
    COLUMNS(Marriage_BLRow, ID, StageID, Damage, Reward)
};

}  // namespace game
