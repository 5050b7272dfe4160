#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a rank in the devil trials earns.
struct PVE_Damage_PaimingRow {
    static constexpr const char* TABLE = "PVE_Damage_Paiming";
    int ID = 0;
    Range Paiming;
    std::vector<ItemCount> Item;
    COLUMNS(PVE_Damage_PaimingRow, ID, Paiming, Item)
};

}  // namespace game
