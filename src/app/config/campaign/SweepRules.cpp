/*
 * Turns the facts of a player and a stage into either the first obstacle to a sweep or the number
 * of runs.
 */
#include "app/config/campaign/SweepRules.h"

#include <algorithm>

#include "app/config/battle/FightStars.h"

namespace game {

SweepPlan planSweep(const SweepFacts& facts, int wanted) {
    constexpr int VIP = 4, LEVEL = 30;
    const int passes = facts.passesLeft.value_or(wanted);
    if (wanted > 1 && facts.vip < VIP && facts.level < LEVEL) return {SweepObstacle::RANK};
    if (!facts.passed) return {SweepObstacle::NEVER_PASSED};
    if (passes <= 0) return {SweepObstacle::NO_PASS_LEFT};
    if (facts.stars < ALL_STARS) return {SweepObstacle::STARS};
    if (facts.stamina < facts.cost) return {SweepObstacle::STAMINA};
    // A stage without a cost skips the division. With 50 stamina, a cost of 12, 10 wanted and 3
    // passes, this is min(10, 3, 4) = 3.
    return {.runs = std::min({wanted, passes, facts.cost ? facts.stamina / facts.cost : wanted})};
}

}  // namespace game
