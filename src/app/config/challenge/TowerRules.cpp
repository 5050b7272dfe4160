/*
 * Converts between a difficulty with its floor and a stage id, and tells how high a leader may
 * climb. Stage ids run on from one difficulty to the next, so towerStage adds up the floors below
 * and towerFloorOf takes them off again.
 */
#include "app/config/challenge/TowerRules.h"

#include <algorithm>
#include <cstdlib>

namespace game {

namespace {
constexpr int64_t FIRST_ROW = 590'000'000;
constexpr int64_t FIRST_STAGE = 50'980'000;
}  // namespace

const Difficult_towerRow* towerRow(const Tables& tables, int difficulty) {
    return tables.find<Difficult_towerRow>(FIRST_ROW + difficulty);
}

// atoi stops at the first character that is no digit, so "10F" gives 10.
int towerFloors(const Difficult_towerRow& row) { return std::atoi(row.Floor.c_str()); }

int64_t towerStage(const Tables& tables, int difficulty, int floor) {
    int floorsBelow = 0;
    for (int lower = 1; lower < difficulty; ++lower)
        if (const auto* row = towerRow(tables, lower)) floorsBelow += towerFloors(*row);
    return FIRST_STAGE + floorsBelow + floor;
}

std::optional<TowerFloor> towerFloorOf(const Tables& tables, int64_t stage) {
    int64_t floor = stage - FIRST_STAGE;
    // If the first difficulty has 10 floors, stage 50980013 starts as 13 and becomes floor 3 of
    // difficulty 2.
    for (int difficulty = 1; floor > 0; ++difficulty) {
        const auto* row = towerRow(tables, difficulty);
        if (!row) return {};
        if (floor <= towerFloors(*row)) return TowerFloor{difficulty, int(floor)};
        floor -= towerFloors(*row);
    }
    return {};
}

int highestOpenTower(const Tables& tables, int leaderLevel, const std::vector<int>& passed) {
    int highest = 0;
    for (;;) {
        const auto* next = towerRow(tables, highest + 1);
        const bool belowPassed = highest == 0 || std::ranges::count(passed, highest) > 0;
        // The climb stops at the first difficulty that fails, even if a higher one is in the
        // passed list.
        if (!next || next->Condition > leaderLevel || !belowPassed) return highest;
        ++highest;
    }
}

}  // namespace game
