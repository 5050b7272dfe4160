/*
 * Picks the row of a kind whose span holds the time; where spans overlap, the last in table order
 * wins.
 */
#include "app/config/SummonRules.h"

namespace game {

const SummonRow* getSummonSaleInfo(const Tables& tables, int kind, int64_t time) {
    const SummonRow* latest = nullptr;
    for (const SummonRow& row : tables.all<SummonRow>())
        if (row.Type == kind && row.Start_Time <= time && time < row.End_Time) latest = &row;
    return latest;
}

}  // namespace game
