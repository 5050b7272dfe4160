#include "app/config/store/CoinPurchaseRules.h"

#include <algorithm>

#include "app/config/store/VIP.h"

namespace game {

const Buy_MoneyRow& coinPurchase(const Tables& tables, int madeToday) {
    const auto& rows = tables.all<Buy_MoneyRow>();
    return rows[std::min(size_t(madeToday), rows.size() - 1)];
}

int coinPurchasePrice(const Tables& tables, int madeToday, int count) {
    int diamonds = 0;
    eachPurchase(tables.all<Buy_MoneyRow>(), madeToday, count,
                 [&](const Buy_MoneyRow& row) { diamonds += row.Cost; });
    return diamonds;
}

int64_t coinsWithVip(const Tables& tables, int64_t vipLevel, int64_t coins) {
    return coins * tables.get<VIPRow>(vipLevel).BUYCOIN_FACTOR / 100;
}

int64_t firstCoins(const Tables& tables, int64_t vipLevel) {
    return coinsWithVip(tables, vipLevel, coinPurchase(tables, 0).Min);
}

}  // namespace game
