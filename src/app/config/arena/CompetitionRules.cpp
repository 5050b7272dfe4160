/*
 * Answers questions about the team competition from the tables and the numbers a caller passes in:
 * whether two characters share a job, what a fight between two tiers is worth, where a team stands
 * with a reward. Nothing is kept between calls.
 */
#include "app/config/arena/CompetitionRules.h"

#include <algorithm>
#include <array>

#include "app/config/Const.h"
#include "app/config/arena/Team_Fight_Goal.h"
#include "app/config/heroes/Character.h"

namespace game {

bool haveSameJob(const Tables& tables, int64_t character, int64_t other) {
    const CharacterRow *first = tables.find<CharacterRow>(character),
                       *second = tables.find<CharacterRow>(other);
    return first && second && first->Job_Type == second->Job_Type;
}

FightPoints teamFightPoints(const Tables& tables, int ownTier, int opponentTier) {
    using Row = Team_Fight_GoalRow;
    constexpr std::array OPPONENTS = {&Row::QT, &Row::BY, &Row::HJ, &Row::BJ, &Row::ZS, &Row::WZ};
    constexpr int TOP = OPPONENTS.size();
    // A team that hasn't fought yet has no tier: it counts as the lowest.
    const Row* row = tables.find<Row>(std::clamp(ownTier, 1, TOP));
    if (!row) return {};
    // Tiers count from 1, the array from 0: opponent tier 3 picks index 2, HJ, whose numbers are
    // win and loss. A list shorter than two makes at() throw.
    const auto& points = row->*OPPONENTS[std::clamp(opponentTier, 1, TOP) - 1];
    return {points.at(0), points.at(1)};
}

std::optional<int> nextTierPoints(const Tables& tables, int tier) {
    constexpr std::array GOALS = {&Const::QT_Goal_Point, &Const::BY_Goal_Point,
                                  &Const::HJ_Goal_Point, &Const::BJ_Goal_Point,
                                  &Const::ZS_Goal_Point};
    if (tier < 0 || tier >= int(GOALS.size())) return {};
    return tables.constants().*GOALS[tier];
}

TeamRewardState teamRewardState(const Team_Fight_RewardRow& reward, int progress, int claimed) {
    if (reward.Type == TeamRewardKind::SEASON_END) return TeamRewardState::SHOWN;
    if (reward.Type == TeamRewardKind::TIER) {
        progress = std::max(progress, 1);  // every team begins in the first tier
        // Without this a reward for tier 1 would be claimable without a climb; now it counts as
        // CLAIMED.
        claimed = std::max(claimed, 1);
    }
    // Both counts are high-water marks: with progress 5 and claimed 3, Para 3 is CLAIMED, 5
    // CLAIMABLE and 6 LOCKED.
    if (progress < reward.Para) return TeamRewardState::LOCKED;
    return claimed < reward.Para ? TeamRewardState::CLAIMABLE : TeamRewardState::CLAIMED;
}

}  // namespace game
