/*
 * Numbers the occasions for a fight, by which rules such as the round time are chosen; the values
 * have gaps and differ from the row numbers in Time.
 */
#pragma once

namespace game {

/// Every occasion for a fight.
enum class BattleType {
    PVE = 1,
    CLIMB_TOWER = 2,
    PVP = 3,
    DEVIL_TRIALS = 4,
    CAT_COIN = 5,
    WORLD_BOSS = 6,
    CAT_EXP = 7,
    CAT_RUN = 8,
    FORM_TEAM = 9,
    CAT_DIAMOND = 10,
    GUILD_PVE = 11,
    FRIEND_FIGHT = 12,
    HUNTING = 13,
    CAT_FRAGMENT = 14,
    GUILD_PVP = 15,
    GUILD_PVP_REPLAY = 16,
    PUMO_ACT = 17,
    COMPETITION = 18,
    INFLUENCE_PVP = 19,
    INFLUENCE_PVE = 20,
    MARRIAGE_BOSS = 21,
    REPLAY = 100,
    SIMULATOR = 101,
    DREAM = 999,
};

}  // namespace game
