#pragma once

#include <optional>
#include <vector>

#include "app/config/TimeSpans.h"
#include "app/config/goods/Shop_Currency.h"
#include "app/config/store/DailyPurchases.h"
#include "app/config/store/VIP.h"
#include "app/config/table/Tables.h"

/// What VIP levels earn, and the prices of what can be bought again and again in a day.
namespace game {

constexpr int VIP_MAX = 15;

/// The reward for reaching a score; null when there is none.
const VIP_rewardRow* vipReward(const Tables& tables, int score);

enum class VipRewardState { AHEAD = 0, WAITING = 1, CLAIMED = 2 };
/// The claimed rewards are named by their ids.
VipRewardState vipRewardState(const Tables& tables, int level, int score,
                              const std::vector<int>& claimed);

/// The score with which a level is reached; beyond the last level, that of the last.
int vipThreshold(const Tables& tables, int level);

/// From this level on there is a gift every day.
constexpr int VIP_GIFT_LEVEL = 4;
/// For how many days it waits; `lastDay` is that of the last claim, 0 for never.
constexpr int64_t vipGiftDays(int64_t lastDay, int64_t today) {
    return lastDay == 0 ? 1 : today - lastDay;
}
std::vector<ItemCount> vipGift(int64_t days);

/// What the next purchase of coins costs and gives, after those already made today.
const Buy_MoneyRow& coinPurchase(const Tables& tables, int madeToday);
/// Diamonds for so many more purchases.
int coinPurchasePrice(const Tables& tables, int madeToday, int count = 1);

/// The free gift of stamina, and how long the next one then takes.
constexpr int64_t FREE_STAMINA = 50, FREE_STAMINA_EVERY = 3 * HOUR;

struct StaminaPurchase {
    int diamonds = 0;
    int stamina = 0;
    bool operator==(const StaminaPurchase&) const = default;
};
StaminaPurchase staminaPurchase(const Tables& tables, int madeToday, int count = 1);

/// Nothing where the goods can't be refreshed.
std::optional<int> shopRefreshPrice(const Shop_CurrencyRow& shop, int refreshesToday);

}  // namespace game
