#pragma once

#include <optional>
#include <vector>

#include "app/config/store/Recharge.h"
#include "app/model/activity/ActivityListData.h"

/// What the store sells to this player now.
namespace game::vip {

/// Multiplied purchases.
struct Stock {
    int64_t left = 0;
    int64_t allowed = 0;
};

struct Pack {
    const RechargeRow* product = nullptr;
    std::optional<int64_t> mult = {};  ///< while an activity multiplies its diamonds
    std::optional<Stock> stock = {};   ///< where the activity counts each product by itself
};

struct Shelf {
    std::vector<Pack> packs;          ///< the cheapest first
    std::optional<Stock> stock = {};  ///< where the activity counts all products together
};

/// The running activity that multiplies recharges; of two, the one that counts each product.
std::optional<Activity> multiplyingActivity();

Shelf getProducts(StoreSystem system, const std::optional<Activity>& multiplying);

}  // namespace game::vip
