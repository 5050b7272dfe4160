#pragma once

#include "app/config/goods/ItemRules.h"

/// What can be sold for coins.
namespace game {

/// Some things can only be used, whatever their kind.
bool isNeverSold(int64_t item);
/// Whether the bag sells it: cards and most items. Equipment is melted instead.
bool canSell(const ItemConfig& thing);
/// Whether the server takes the item for coins: that, and valuables, of which all are sold at once.
bool isForSale(const ItemConfig& thing);

}  // namespace game
