/*
 * Finds when a shop next refreshes for free and what a paid refresh costs.
 */
#include "app/config/goods/ShopRules.h"

#include <algorithm>

#include "app/config/TimeSpans.h"

namespace game {

int64_t nextFreeRefresh(const Shop_CurrencyRow& shop, int64_t now) {
    for (const int64_t day : {int64_t(0), DAY})
        for (const int time : shop.Refresh_Time)
            if (const int64_t at = day + time / 100 * HOUR + time % 100 * MINUTE; at > now)
                return at;
    return DAY;
}

std::optional<int> shopRefreshPrice(const Shop_CurrencyRow& shop, int refreshesToday) {
    if (shop.Refresh_Consume.empty()) return {};
    const int last = int(shop.Refresh_Consume.size()) - 1;
    // Refreshes beyond the end of the list keep costing its last price.
    return shop.Refresh_Consume[size_t(std::clamp(refreshesToday, 0, last))];
}

}  // namespace game
