/*
 * Reads the devil trials and the damage chests of bosses out of the config tables. trialLadder
 * collects the rungs of one difficulty, and trialReward and ladderProgress then work on those
 * rungs. The rungs and the rank reward are handed out as pointers and references to table rows,
 * while the chests are copies.
 */
#include "app/config/challenge/BossRules.h"

#include <algorithm>
#include <array>

#include "app/config/campaign/Stage.h"
#include "app/config/challenge/WorldBoss_Damage_Reward.h"
#include "app/config/social/Marriage_BL.h"

namespace game {

int trialLevel(const Tables& tables, int difficulty, int weekday) {
    const StageRow* stage = tables.find<StageRow>(trialStage(difficulty, weekday));
    return stage ? stage->Open_Con.level.value : 0;
}

const PVE_Damage_PaimingRow& trialRankReward(const Tables& tables, int rank) {
    const auto& brackets = tables.all<PVE_Damage_PaimingRow>();
    const auto* bracket = brackets.first([&](auto& row) { return row.Paiming.holds(rank); });
    return bracket ? *bracket : brackets[brackets.size() - 1];
}

std::vector<const PVE_Damage_RewardRow*> trialLadder(const Tables& tables, int difficulty) {
    std::vector<const PVE_Damage_RewardRow*> ladder;
    // The comparison lets in one row more than TRIAL_RUNGS, because the first is the base: 21 rows
    // at most.
    for (const PVE_Damage_RewardRow& row : tables.all<PVE_Damage_RewardRow>())
        if (row.Difficult == difficulty && ladder.size() <= TRIAL_RUNGS) ladder.push_back(&row);
    return ladder;
}

ItemCount trialReward(const PVE_Damage_RewardRow& rung, int weekday) {
    using Row = PVE_Damage_RewardRow;
    constexpr std::array DAYS = {&Row::Stage1, &Row::Stage2, &Row::Stage3, &Row::Stage4,
                                 &Row::Stage5, &Row::Stage6, &Row::Stage7};
    // Weekday 1 reads Stage1 and 7 reads Stage7; at() throws for a day outside that range.
    return rung.*DAYS.at(weekday - 1);
}

double ladderProgress(const std::vector<const PVE_Damage_RewardRow*>& ladder, int64_t damage) {
    // Finds the first rung not yet reached, which takes rungs in rising order of damage.
    const auto next =
        std::ranges::find_if(ladder, [&](auto* rung) { return damage < rung->DAMAGE; });
    if (next == ladder.end()) return 1;
    if (next == ladder.begin()) return 0;
    const int64_t from = (*std::prev(next))->DAMAGE;
    const double share = double(damage - from) / double((*next)->DAMAGE - from);
    // With rungs at 0, 100 and 300, a damage of 200 is halfway through the second of two gaps: (1
    // + 0.5) / 2 = 0.75. A ladder of one rung has returned above, so the divisor is at least 1.
    return (double(next - ladder.begin() - 1) + share) / double(ladder.size() - 1);
}

std::vector<DamageChest> getWorldBossDamageData(const Tables& tables, int64_t stage) {
    using Row = WorldBoss_Damage_RewardRow;
    std::vector<DamageChest> chests;
    for (const Row* row : tables.all<Row>().having<&Row::StageID>(stage))
        chests.push_back({row->damage, row->reward});
    return chests;
}

std::vector<DamageChest> getMarriageBossDamageData(const Tables& tables, int64_t stage) {
    using Row = Marriage_BLRow;
    std::vector<DamageChest> chests;
    for (const Row* row : tables.all<Row>().having<&Row::StageID>(stage))
        chests.push_back({row->Damage, row->Reward});
    return chests;
}

}  // namespace game
