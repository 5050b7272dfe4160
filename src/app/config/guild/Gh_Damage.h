#pragma once

#include <vector>

#include "app/config/table/Values.h"

/// What the server pays in the guild's campaign.
namespace game {

/// The points of one stage.
struct Gh_DamageRow {
    static constexpr const char* TABLE = "Gh_Damage";
    int ID = 0;
    int64_t StageID = 0;
    int canyu_cent = 0;  ///< contribution for each fight
    int cent = 0;        ///< artifact points for the guild, for all its monsters' life
    COLUMNS(Gh_DamageRow, ID, StageID, canyu_cent, cent)
};

/// What a fight earns by the share of the monsters' life that it has taken.
struct gh_damage_rewardRow {
    static constexpr const char* TABLE = "gh_damage_reward";
    int ID = 0;
    int64_t StageID = 0;
    Range damagepercent;
    std::vector<ItemCount> reward;
    COLUMNS(gh_damage_rewardRow, ID, StageID, damagepercent, reward)
};

/// How many pieces of booty a stage of the earlier guild campaign left.
struct Ghpve_RewardRow {
    static constexpr const char* TABLE = "Ghpve_Reward";
    int64_t StageID = 0;
    int Reward = 0;
    COLUMNS(Ghpve_RewardRow, StageID, Reward)
};

}  // namespace game
