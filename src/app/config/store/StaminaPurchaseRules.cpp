#include "app/config/store/StaminaPurchaseRules.h"

#include "app/config/store/DailyPurchases.h"

namespace game {

StaminaPurchase staminaPurchase(const Tables& tables, int madeToday, int count) {
    StaminaPurchase result;
    eachPurchase(tables.all<Buy_StaminaRow>(), madeToday, count, [&](const Buy_StaminaRow& row) {
        result.diamonds += row.Cost;
        result.stamina += row.Stamina;
    });
    return result;
}

}  // namespace game
