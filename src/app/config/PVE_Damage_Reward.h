/*
 * Declares a plain row of damage rewards and ties each column's name to the field that it fills.
 */
#pragma once

#include "app/config/Values.h"

namespace game {

/// One rung of a devil trial's damage ladder, with a reward for each weekday.
struct PVE_Damage_RewardRow {
    static constexpr const char* TABLE = "PVE_Damage_Reward";
    int ID = 0;
    int Difficult = 0;
    // 64 bits wide, since an int ends at 2,147,483,647.
    int64_t DAMAGE = 0;
    ItemCount Stage1;
    ItemCount Stage2;
    ItemCount Stage3;
    ItemCount Stage4;
    ItemCount Stage5;
    ItemCount Stage6;
    ItemCount Stage7;
    // The pairs hang in one chain, so what c returns from a call must itself be callable with the
    // next pair.
    template <class Columns>
    static void columns(Columns& c) {
        c("ID", &PVE_Damage_RewardRow::ID)("Difficult", &PVE_Damage_RewardRow::Difficult)(
            "DAMAGE", &PVE_Damage_RewardRow::DAMAGE)("Stage1", &PVE_Damage_RewardRow::Stage1)(
            "Stage2", &PVE_Damage_RewardRow::Stage2)("Stage3", &PVE_Damage_RewardRow::Stage3)(
            "Stage4", &PVE_Damage_RewardRow::Stage4)("Stage5", &PVE_Damage_RewardRow::Stage5)(
            "Stage6", &PVE_Damage_RewardRow::Stage6)("Stage7", &PVE_Damage_RewardRow::Stage7);
    }
};

}  // namespace game
