#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// The chest for a damage dealt to a world boss.
struct WorldBoss_Damage_RewardRow {
    static constexpr const char* TABLE = "WorldBoss_Damage_Reward";
    int ID = 0;
    int64_t StageID = 0;
    Range damage;
    std::vector<ItemCount> reward;
    COLUMNS(WorldBoss_Damage_RewardRow, ID, StageID, damage, reward)
};

}  // namespace game
