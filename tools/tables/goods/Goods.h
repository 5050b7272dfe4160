#pragma once

#include <vector>

#include "app/config/goods/ItemIds.h"
#include "app/config/table/Values.h"

/// What many makers put into their rewards, beside the items that the code names.
namespace game {

using Goods = std::vector<ItemCount>;

constexpr int64_t COINS = ITEM_COIN_ID, DIAMONDS = ITEM_DIAMOND_ID, SPARK = ITEM_CHIP_ALL,
                  HAMMER = 164010032, JOB_CHEST = 730000024, CONFETTI = 167100016;
constexpr int64_t CRATE = 163010063, WHETSTONE = 163010007, THREAD = 163010008;
constexpr int64_t GREEN_ORE = 162010029, BLUE_ORE = 163010030, VIOLET_ORE = 164010031;

}  // namespace game
