#pragma once

#include <vector>

#include "app/config/challenge/PVE_Damage_Paiming.h"
#include "app/config/challenge/PVE_Damage_Reward.h"
#include "app/config/table/Tables.h"

/// The daily devil trials, and what the damage dealt to any boss earns.
namespace game {

constexpr int TRIAL_DIFFICULTIES = 13, TRIAL_DAYS = 7;
constexpr int RESET_DIAMOND = 100;  ///< diamonds for another fight in the trials
/// The rungs of the ladder on which a trial's rewards lie, as many as the screen has room for.
constexpr int TRIAL_RUNGS = 20;
constexpr int64_t DEVIL_STATGE_PREFIX = 50'970'000;

/// The stage of a difficulty on a weekday; both count from 1.
constexpr int64_t trialStage(int difficulty, int weekday) {
    return DEVIL_STATGE_PREFIX + (difficulty - 1) * 10 + weekday;
}
/// The leader's level that it needs.
int trialLevel(const Tables& tables, int difficulty, int weekday);

/// What a rank in the trials earns; a rank out of all brackets counts as the last.
const PVE_Damage_PaimingRow& trialRankReward(const Tables& tables, int rank);

/// The damage ladder of a difficulty: its base, then at most TRIAL_RUNGS rungs.
std::vector<const PVE_Damage_RewardRow*> trialLadder(const Tables& tables, int difficulty);
/// A rung's reward on a weekday, Monday is 1; no item for none.
ItemCount trialReward(const PVE_Damage_RewardRow& rung, int weekday);
/// How far a damage reaches along a ladder whose rungs are drawn at equal distances, from 0 to 1.
double ladderProgress(const std::vector<const PVE_Damage_RewardRow*>& ladder, int64_t damage);

/// The chest for a damage dealt to a boss.
struct DamageChest {
    Range damage;
    std::vector<ItemCount> reward;
};
/// The chests of a boss's stage, from the least damage up.
std::vector<DamageChest> getWorldBossDamageData(const Tables& tables, int64_t stage);
std::vector<DamageChest> getMarriageBossDamageData(const Tables& tables, int64_t stage);

/// How many players a boss's damage ranking lists.
constexpr size_t DAMAGE_RANKING_PLACES = 30;

}  // namespace game
