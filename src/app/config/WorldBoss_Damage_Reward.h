/*
 * Pairs a range of damage on a stage with the items that it earns, one table row for each pair.
 */
#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// The chest for a damage dealt to a world boss.
struct WorldBoss_Damage_RewardRow {
    static constexpr const char* TABLE = "WorldBoss_Damage_Reward";
    int ID = 0;
    int64_t StageID = 0;
    Range damage;
    std::vector<ItemCount> reward;
    // Each call on c must return something that can be called the same way, because the pairs are
    // chained.
    template <class Columns>
    static void columns(Columns& c) {
        c("ID", &WorldBoss_Damage_RewardRow::ID)("StageID", &WorldBoss_Damage_RewardRow::StageID)(
            "damage", &WorldBoss_Damage_RewardRow::damage)("reward",
                                                           &WorldBoss_Damage_RewardRow::reward);
    }
};

}  // namespace game
