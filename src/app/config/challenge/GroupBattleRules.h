#pragma once

#include "app/config/challenge/Team_War.h"

/// The hours, limits and prices of the group battle.
namespace game {

constexpr int64_t ITEM_GROUP_BATTLE_SCORE = 164020001;

// Of one day: cards that a player may turn, fights that pay, and how many of those pay double.
constexpr int GROUPBATTLE_FAN_COUNT_MAX = 2;
constexpr int GROUPBATTLE_GAIN_COUNT_MAX = 5;
constexpr int GROUPBATTLE_GAIN_DOUBLE_NUM = 2;

/// The first hour in which it is open, and the first in which it is closed again.
constexpr int GROUP_BATTLE_TIME_MIN = 19, GROUP_BATTLE_TIME_MAX = 22;

constexpr int GROUPBATTLE_PLAYERS = 3, GROUPBATTLE_CARDS = 6;
/// After one fight a player's first card is free, and his second costs diamonds.
constexpr int GROUPBATTLE_FLIPS_A_FIGHT = 2;
constexpr int64_t GROUPBATTLE_FLIP_PRICE = 100;

constexpr bool groupBattleTimeOpen(int hour) {
    return hour >= GROUP_BATTLE_TIME_MIN && hour < GROUP_BATTLE_TIME_MAX;
}

/// The score for a win after so many rewarded fights: double at first, and nothing in the end.
inline int64_t groupBattleScore(const Team_WarRow& battle, int rewarded) {
    if (rewarded >= GROUPBATTLE_GAIN_COUNT_MAX || battle.win_lost.empty()) return 0;
    return battle.win_lost[0].count * (rewarded < GROUPBATTLE_GAIN_DOUBLE_NUM ? 2 : 1);
}

}  // namespace game
