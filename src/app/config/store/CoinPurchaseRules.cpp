/*
 * Prices coin purchases and works out their yield from the day's count and the VIP level.
 */
#include "app/config/store/CoinPurchaseRules.h"

#include <algorithm>

#include "app/config/store/VIP.h"

namespace game {

// Picks by position, so past the end of the table the last row goes on applying. The table must
// have at least one row.
const Buy_MoneyRow& coinPurchase(const Tables& tables, int madeToday) {
    const auto& rows = tables.all<Buy_MoneyRow>();
    return rows[size_t(std::clamp(madeToday, 0, int(rows.size()) - 1))];
}

int coinPurchasePrice(const Tables& tables, int madeToday, int count) {
    int diamonds = 0;
    for (int i = 1; i <= count; ++i)
        if (const auto* purchase = tables.find<Buy_MoneyRow>(madeToday + i))
            diamonds += purchase->Cost;
    return diamonds;
}

// The factor is a percentage: 1000 coins at 150 become 1500. Dividing last rounds down only once.
int64_t coinsWithVip(const Tables& tables, int64_t vipLevel, int64_t coins) {
    const VIPRow* vip = tables.find<VIPRow>(vipLevel);
    return vip ? coins * vip->BUYCOIN_FACTOR / 100 : coins;
}

int64_t leastCoins(const Tables& tables, int64_t vipLevel, int madeToday) {
    return coinsWithVip(tables, vipLevel, coinPurchase(tables, madeToday).Min);
}

}  // namespace game
