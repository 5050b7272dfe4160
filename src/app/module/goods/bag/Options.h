#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "app/config/table/Values.h"
#include "app/extension/mvc/Screen.h"

/// The bag.
namespace game::bag {

inline constexpr Screen<> BAG{"Bag"};

/// A stack of items, or all pieces of equipment or cards that are alike.
struct BagEntry {
    int64_t id = 0;
    int64_t num = 0;
    std::optional<int> level = {};    ///< of equipment and cards
    std::optional<int> star = {};     ///< of equipment
    std::vector<int64_t> guids = {};  ///< one for each piece

    bool isLike(const BagEntry& other) const {
        return id == other.id && level == other.level && star == other.star;
    }
};

struct SaleAdjustOptions {
    enum Type { SALE, USE };
    BagEntry itemData;
    std::function<void(const BagEntry& part)> cb = {};  ///< with each part that is chosen
    Type type = SALE;
};
/// How many to sell or use.
inline constexpr Screen<SaleAdjustOptions> BAG_SALE_ADJUST{"BagSaleAdjust"};

struct SaleValuableOptions {
    std::vector<ItemCount> itemList;  ///< see common::saleSellItem
};
inline constexpr Screen<SaleValuableOptions> BAG_SALE_VALUABLE{"BagSaleValuable"};

struct EntryOptions {
    BagEntry itemData;
};
/// A box that offers sets of things.
inline constexpr Screen<EntryOptions> BAG_USE_SELECTOR{"BagUseSelector"};
/// Makes cards from their fragments.
inline constexpr Screen<EntryOptions> BAG_FRAG_MERGE{"BagFragMerge"};

struct ItemSelectorOptions {
    BagEntry itemData;
    bool use = false;  ///< else the choices are only shown
};
/// An item that turns into one of several things.
inline constexpr Screen<ItemSelectorOptions> ITEM_SELECTOR{"ItemSelector"};

}  // namespace game::bag
