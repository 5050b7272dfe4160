#pragma once

#include <vector>

#include "app/config/goods/ItemIds.h"
#include "app/config/table/Values.h"

/// What many makers put into their rewards, beside the items that the code names.
namespace game {

using Goods = std::vector<ItemCount>;

constexpr int64_t COINS = ITEM_COIN_ID, DIAMONDS = ITEM_DIAMOND_ID, SPARK = ITEM_CHIP_ALL,
                  HAMMER = 164010032, JOB_CHEST = 730000024, CONFETTI = 167100016;
constexpr int64_t CRATE = 163010063, SCROLL_CHEST = 164010402, WHETSTONE = ITEM_STRENGTHEN_ID,
                  THREAD = 163010008, EVERLIGHT_DUST = 167010403;
constexpr int64_t THREAD_OF_FATE = 164010052, KNOT_OF_FATE = 164010046;
constexpr int64_t GREEN_ORE = 162010029, BLUE_ORE = 163010030, VIOLET_ORE = 164010031;

}  // namespace game
