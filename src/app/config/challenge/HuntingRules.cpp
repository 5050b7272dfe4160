/*
 * Finds the levels of the hunting ground by id and searches upwards for rewards.
 */
#include "app/config/challenge/HuntingRules.h"

namespace game {

const Stage_LeyuanRow* huntingLevel(const Tables& tables, int level) {
    constexpr int64_t FIRST = 830'010'000;
    return tables.find<Stage_LeyuanRow>(FIRST + level);
}

std::pair<int, const Stage_LeyuanRow*> nextHuntingReward(const Tables& tables, int level) {
    const Stage_LeyuanRow* row = huntingLevel(tables, level);
    while (row && row->Show_Drop.empty()) row = huntingLevel(tables, ++level);
    // The search ends at the first level without a row, which gives 0 and null.
    return {row ? level : 0, row};
}

}  // namespace game
