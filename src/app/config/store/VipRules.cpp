#include "app/config/store/VipRules.h"

#include <algorithm>

#include "app/config/goods/ItemIds.h"

namespace game {

namespace {

/// Calls with the row of each purchase; the last row holds for all after it.
template <class Row, class Visit>
void eachPurchase(const Table<Row>& table, int made, int count, Visit&& visit) {
    if (table.empty()) return;
    for (int i = made; i < made + count; ++i) visit(table[std::min<size_t>(i, table.size() - 1)]);
}

}  // namespace

const VIP_rewardRow* vipReward(const Tables& tables, int score) {
    return tables.all<VIP_rewardRow>().first(
        [&](const VIP_rewardRow& row) { return row.RECHARGE == score; });
}

VipRewardState vipRewardState(const Tables& tables, int level, int score,
                              const std::vector<int>& claimed) {
    const VIPRow* vip = tables.find<VIPRow>(level);
    if (!vip || vip->RECHARGE.empty() || score < vip->RECHARGE.front())
        return VipRewardState::AHEAD;
    for (const int threshold : vip->RECHARGE) {
        if (threshold > score) continue;
        const VIP_rewardRow* reward = vipReward(tables, threshold);
        if (reward && std::count(claimed.begin(), claimed.end(), reward->ID) == 0)
            return VipRewardState::WAITING;
    }
    return vip->RECHARGE.back() > score ? VipRewardState::AHEAD : VipRewardState::CLAIMED;
}

int vipThreshold(const Tables& tables, int level) {
    return tables.get<VIPRow>(std::clamp(level, 0, VIP_MAX)).RECHARGE.at(0);
}

std::vector<ItemCount> vipGift(int64_t days) {
    constexpr int64_t EACH_DAY = 100;
    return {{ITEM_DIAMOND_ID, days * EACH_DAY}, {ITEM_VIP_SCORE_ID, days * EACH_DAY}};
}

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

StaminaPurchase staminaPurchase(const Tables& tables, int madeToday, int count) {
    StaminaPurchase result;
    eachPurchase(tables.all<Buy_StaminaRow>(), madeToday, count, [&](const Buy_StaminaRow& row) {
        result.diamonds += row.Cost;
        result.stamina += row.Stamina;
    });
    return result;
}

std::optional<int> shopRefreshPrice(const Shop_CurrencyRow& shop, int refreshesToday) {
    if (shop.Refresh_Consume.empty()) return {};
    return shop.Refresh_Consume[std::min<size_t>(refreshesToday, shop.Refresh_Consume.size() - 1)];
}

}  // namespace game
