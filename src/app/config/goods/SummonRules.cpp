#include "app/config/goods/SummonRules.h"

namespace game {

const SummonRow* getSummonSaleInfo(const Tables& tables, int kind,
                                   const engine::CalendarTime& now) {
    const int64_t time = ((now.year * 100LL + now.month) * 100 + now.day) * 100 + now.hour;
    const SummonRow* latest = nullptr;
    for (const SummonRow& row : tables.all<SummonRow>())
        if (row.Type == kind && row.Start_Time <= time && time < row.End_Time) latest = &row;
    return latest;
}

}  // namespace game
