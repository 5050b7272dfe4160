#pragma once

#include <vector>

#include "app/config/table/Values.h"

/// What the player has, and whether he can pay for something.
namespace game {

/// How much he has of an item or of any currency.
int64_t held(int64_t id);
bool canPay(const ItemCount& price);
bool canPay(const std::vector<ItemCount>& price);

/// The same before a request. A player who is short learns of what: of coins and diamonds in
/// "DiamondAffirm", of anything else in a toast.
///
///     if (!checkPrice({ITEM_DIAMOND_ID, row.Cost})) return;
bool checkPrice(const ItemCount& price);
/// Where a toast with these words is enough.
bool checkPrice(const ItemCount& price, TextName ifShort);
bool checkPrice(const std::vector<ItemCount>& price, TextName ifShort);

}  // namespace game
