#pragma once

#include "app/config/table/Values.h"

namespace game {

/// Coins for one step of strengthening.
struct Equip_QiangRow {
    static constexpr const char* TABLE = "Equip_Qiang";

    static constexpr int64_t keyOf(int quality, int star, int levelReached) {
        return 190000000 + quality * 10000 + star * 10 + levelReached;
    }

    int64_t ID = 0;
    int Hat = 0;
    int Wing = 0;
    int Weapon = 0;
    int Orun = 0;  ///< every other seat

    int Quality = 0;
    COLUMNS(Equip_QiangRow, ID, Hat, Wing, Weapon, Orun, Quality)
};

}  // namespace game
