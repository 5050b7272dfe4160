/*
 * Answers what a gate of Eden is, whether a player may enter it and what a damage earns there.
 * catReward and fullCatDamage both go through rewardSteps, which picks the cat's table by the
 * digits of the gate's id and brings its rows into one shape. gateState compares the same id's
 * difficulty with the player's progress. The refresh price of the cat lab comes from the constants
 * instead.
 */
#include "app/config/challenge/EdenRules.h"

#include <algorithm>

#include "app/config/Const.h"
#include "app/config/campaign/Stage.h"
#include "app/config/challenge/CatRewards.h"

namespace game {

namespace {

/// One step of a gate's counter, from whichever cat's table.
struct RewardStep {
    int64_t damage;
    int64_t reward;
};

// The cats' tables name their reward columns differently, so the caller passes a function that
// reads the reward from a row. Steps keep the order of the table.
template <class Row, class Reward>
std::vector<RewardStep> stepsIn(const Tables& tables, int64_t gate, Reward reward) {
    std::vector<RewardStep> steps;
    for (const Row& row : tables.all<Row>())
        if (row.Eden_ID == gate) steps.push_back({row.Damage, reward(row)});
    return steps;
}

std::vector<RewardStep> rewardSteps(const Tables& tables, int64_t gate) {
    switch (catOfGate(gate)) {
        case CatType::COIN:
            return stepsIn<CatOrunRewardRow>(tables, gate, [](auto& row) { return row.Orun; });
        case CatType::EXP:
            return stepsIn<CatExpRewardRow>(tables, gate, [](auto& row) { return row.Exp; });
        case CatType::DIAMOND:
            return stepsIn<CatDiaRewardRow>(tables, gate, [](auto& row) { return row.Diamond; });
        case CatType::RUN: {
            int64_t food = 0;  // adds up, unlike the rewards of the other cats
            // The total is captured by reference and relies on stepsIn calling this once for each
            // row of the gate, in table order: food of 5, 3 and 4 gives steps of 5, 8 and 12.
            return stepsIn<CatRunRewardRow>(tables, gate, [&](auto& row) {
                for (const ItemCount& item : row.Food) food += item.count;
                return food;
            });
        }
        case CatType::FRAGMENT:
            break;
    }
    // Without steps, both the reward and the full damage of such a gate are 0.
    return {};
}

}  // namespace

// For 640020003, the division leaves 64002 and the remainder 2, which is EXP; the last four digits
// give difficulty 3.
CatType catOfGate(int64_t gate) { return CatType(gate / 10'000 % 100); }
int difficultyOfGate(int64_t gate) { return int(gate % 10'000); }

std::vector<const EdenRow*> gatesOf(const Tables& tables, CatType cat) {
    std::vector<const EdenRow*> gates;
    for (const EdenRow& row : tables.all<EdenRow>())
        if (row.Type == cat) gates.push_back(&row);
    // Ids of one cat differ only in the difficulty digits, so their order is that of difficulty.
    std::ranges::sort(gates, {}, &EdenRow::Eden_ID);
    return gates;
}

GateState gateState(const Tables& tables, int64_t gate, int highestCleared, int leaderLevel) {
    const EdenRow* row =
        tables.all<EdenRow>().first([&](const EdenRow& eden) { return eden.Eden_ID == gate; });
    const StageRow* stage = row ? tables.find<StageRow>(row->Stage_ID) : nullptr;
    // A missing gate, a missing stage and a stage without a leader level all count as NEVER.
    if (!stage || stage->Open_Con.level == 0) return GateState::NEVER;
    const int difficulty = difficultyOfGate(gate);
    if (difficulty <= highestCleared) return GateState::CLEARED;
    // After clearing 3, gate 4 opens once the level suffices, while 5 stays locked at any level.
    const bool open = difficulty == highestCleared + 1 && stage->Open_Con.level <= leaderLevel;
    return open ? GateState::OPEN : GateState::LOCKED;
}

int64_t catReward(const Tables& tables, int64_t gate, int64_t damage) {
    int64_t reward = 0;
    for (const RewardStep& step : rewardSteps(tables, gate)) {
        // Stopping here relies on steps in rising order. A damage equal to a step reaches it, and
        // one below the first earns 0.
        if (step.damage > damage) break;
        reward = step.reward;
    }
    return reward;
}

int64_t fullCatDamage(const Tables& tables, int64_t gate) {
    int64_t most = 0;
    for (const RewardStep& step : rewardSteps(tables, gate)) most = std::max(most, step.damage);
    return most;
}

std::optional<int> catLabRefreshPrice(const Tables& tables, int refreshes) {
    // The first entry above the count wins, so steps must rise: with steps 3 and 6, the third
    // refresh made moves the price to the second entry.
    for (const StepValue& upTo : tables.constants().CAT_LAB_REFRESH_DIAMOND)
        if (upTo.step > refreshes) return upTo.value;
    return {};
}

}  // namespace game
