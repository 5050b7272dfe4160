/*
 * Declares the screens of the bag and of its sale of valuables, with the items that the latter is
 * given.
 */
#pragma once

#include <vector>

#include "app/config/Values.h"
#include "app/extension/mvc/Screen.h"

/// The bag.
namespace game::bag {

inline constexpr Screen<> BAG{"Bag"};

struct SaleValuableOptions {
    std::vector<ItemCount> itemList;  ///< see common::saleSellItem
};
inline constexpr Screen<SaleValuableOptions> BAG_SALE_VALUABLE{"BagSaleValuable"};

}  // namespace game::bag
