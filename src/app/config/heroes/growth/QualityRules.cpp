/*
 * Finds quality steps by their composed key, decides whether one can be bought, and adds up the
 * past ones. A step is stored under the quality it starts from, which the lookups and the sum both
 * rely on.
 */
#include "app/config/heroes/growth/QualityRules.h"

#include <algorithm>

#include "app/config/goods/ItemRules.h"
#include "app/config/heroes/JobRules.h"

namespace game {

const EvolveRow* evolveStep(const Tables& tables, Grower who, Job job, int aptitude, int evolve) {
    // Quality 0 is looked up as 1, the first step.
    return tables.find<EvolveRow>(EvolveRow::keyOf(who, job, aptitude, std::max(evolve, 1)));
}

const EvolveRow* affordableEvolveStep(const Tables& tables, const Evolver& evolver,
                                      const Holdings& held) {
    const auto [who, job, aptitude, level, evolve, form] = evolver;
    if (evolve >= MAX_EVOLVE) return nullptr;
    if (who == Grower::LEADER) {
        if (job == Job::GENERAL && evolve >= NOVICE_EVOLVE) return nullptr;
        // A step with a task is ruled out before its price is looked at.
        if (jobTask(tables, job, evolve, form)) return nullptr;
    }
    const EvolveRow* step = evolveStep(tables, who, job, aptitude, evolve);
    // A step without a condition can't be bought either, as there is no level to compare with.
    if (!step || !step->Con || level < step->Con->lvl) return nullptr;
    const auto isHeld = [&](const ItemCount& item) { return held(item.id) >= item.count; };
    return std::ranges::all_of(step->Material, isHeld) ? step : nullptr;
}

std::vector<ItemCount> evolveSpent(const Tables& tables, Grower who, Job job, int aptitude,
                                   int evolve) {
    std::vector<ItemCount> spent;
    // The step out of the current quality isn't paid yet: quality 4 sums steps 3, 2 and 1, and
    // quality 1 gives an empty list.
    for (int step = evolve - 1; step > 0; --step) {
        const auto& row = tables.get<EvolveRow>(EvolveRow::keyOf(who, job, aptitude, step));
        for (const ItemCount& material : row.Material) addItem(spent, material);
    }
    return spent;
}

}  // namespace game
