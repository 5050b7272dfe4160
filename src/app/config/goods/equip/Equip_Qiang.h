#pragma once

#include "app/config/table/Values.h"

namespace game {

/// Coins for one step of strengthening.
struct Equip_QiangRow {
    static constexpr const char* TABLE = "Equip_Qiang";

    int64_t ID = 0;  ///< 190000000 + quality × 10000 + star × 10 + level reached
    int Hat = 0;
    int Wing = 0;
    int Weapon = 0;
    int Orun = 0;  ///< every other seat

    int Quality = 0;
    COLUMNS(Equip_QiangRow, ID, Hat, Wing, Weapon, Orun, Quality)
};

}  // namespace game
