#pragma once

#include <cstdint>
#include <optional>

#include "app/config/goods/Shop_Currency.h"

/// When the goods of a shop with its own currency change, and what other ones cost at once.
namespace game {

/// When they next change by themselves; both in seconds since today's midnight.
int64_t nextFreeRefresh(const Shop_CurrencyRow& shop, int64_t now);
/// Nothing where the goods can't be refreshed.
std::optional<int> shopRefreshPrice(const Shop_CurrencyRow& shop, int refreshesToday);

}  // namespace game
