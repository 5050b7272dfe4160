/*
 * Works out the hunt's level limits and the offer to sweep from the counts held and the stage
 * table.
 */
#include "app/model/challenge/HuntingData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/campaign/Stage.h"
#include "app/config/table/Tables.h"

namespace game {

// Each row stands for one level, so the levels have to run from 1 without gaps.
int HuntingData::getMaxLevel() { return int(ixo.data->all<Stage_LeyuanRow>().size()); }

// With 100 rows, a cur_level of 101 gives 100.
int HuntingData::getCurLevel() const { return std::min(data.cur_level, getMaxLevel()); }

std::optional<HuntingData::Sweep> HuntingData::getSweepData() const {
    constexpr int GAP = 5;
    // A best of 20 gives 15, offered while cur_level is 14 or less; a best of 6 gives 1 and no
    // offer.
    const int best = data.history_max_level, last = best - GAP;
    if (last <= 1 || last <= data.cur_level) return {};
    return Sweep{best, last};
}

}  // namespace game
