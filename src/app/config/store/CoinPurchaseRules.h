#pragma once

#include "app/config/store/DailyPurchases.h"
#include "app/config/table/Tables.h"

/// What coins cost in diamonds, and how many of them a purchase brings.
namespace game {

/// What the next purchase costs and gives, after those already made today.
const Buy_MoneyRow& coinPurchase(const Tables& tables, int madeToday);
/// Diamonds for so many more purchases; those that the table doesn't list add none.
int coinPurchasePrice(const Tables& tables, int madeToday, int count = 1);
/// What comes of bought coins at a VIP level, which brings more of them.
int64_t coinsWithVip(const Tables& tables, int64_t vipLevel, int64_t coins);
/// The least that the next purchase brings, as its screen promises.
int64_t leastCoins(const Tables& tables, int64_t vipLevel, int madeToday);

}  // namespace game
