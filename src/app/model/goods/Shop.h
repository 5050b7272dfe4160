#pragma once

#include <vector>

#include "app/model/TimeData.h"
#include "app/model/goods/ItemListData.h"

namespace game {

/// One offer of a currency shop.
struct ShopGoods {
    ItemData item;
    int flag = 0;  ///< anything but 0: bought
    int64_t cost = 0;
    int64_t idx = 0;  ///< the server's name for it

    /// Bought or not.
    bool sameOffer(const ShopGoods& other) const {
        return idx == other.idx && item.id == other.item.id && item.num == other.item.num &&
               cost == other.cost;
    }
};

/// What a currency shop has for the player until its next refresh.
struct Shop {
    int shop_id = 0;        ///< unused
    int refresh_times = 0;  ///< that were paid for
    LocalTime next_free_fresh_time;
    std::vector<ShopGoods> shop_items;
};

}  // namespace game
