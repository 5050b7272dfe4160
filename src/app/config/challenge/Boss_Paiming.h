#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a rank in the fight against a world boss earns.
struct Boss_PaimingRow {
    static constexpr const char* TABLE = "Boss_Paiming";
    int ID = 0;
    int64_t Stage_ID = 0;
    Range Paiming;
    std::vector<ItemCount> Item;
    COLUMNS(Boss_PaimingRow, ID, Stage_ID, Paiming, Item)
};

}  // namespace game
