#pragma once

#include "app/config/table/Values.h"

namespace game {

/// One rung of a devil trial's damage ladder, with a reward for each weekday.
struct PVE_Damage_RewardRow {
    static constexpr const char* TABLE = "PVE_Damage_Reward";
    int ID = 0;
    int Difficult = 0;
    int64_t DAMAGE = 0;
    ItemCount Stage1;
    ItemCount Stage2;
    ItemCount Stage3;
    ItemCount Stage4;
    ItemCount Stage5;
    ItemCount Stage6;
    ItemCount Stage7;
    COLUMNS(PVE_Damage_RewardRow, ID, Difficult, DAMAGE, Stage1, Stage2, Stage3, Stage4, Stage5,
            Stage6, Stage7)
};

}  // namespace game
