#include "app/config/store/StaminaPurchaseRules.h"

#include "app/config/store/DailyPurchases.h"

namespace game {

namespace {

/// The last row that has begun by this purchase of the day.
const Buy_StaminaRow& priceOf(const Table<Buy_StaminaRow>& rows, int purchase) {
    size_t at = 0;
    while (at + 1 < rows.size() && rows[at + 1].Times <= purchase) ++at;
    return rows[at];
}

}  // namespace

StaminaPurchase staminaPurchase(const Tables& tables, int madeToday, int count) {
    const auto& rows = tables.all<Buy_StaminaRow>();
    StaminaPurchase result;
    for (int i = 1; i <= count && !rows.empty(); ++i) {
        const Buy_StaminaRow& row = priceOf(rows, madeToday + i);
        result.diamonds += row.Cost;
        result.stamina += row.Stamina;
    }
    return result;
}

}  // namespace game
