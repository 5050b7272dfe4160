#pragma once

#include <optional>
#include <vector>

#include "app/config/table/Values.h"

namespace game {
struct Cash_ShopRow;
}

/// What the activities' shops add to stages and purchases.
namespace server {

class World;

/// The tokens for the mascot's shop that a stage of so much stamina drops while the shop is open.
std::vector<game::ItemCount> tokenDrops(World& world, int stamina);

/// The gift box that the running cash shop sells for a product; null for none.
const game::Cash_ShopRow* giftBoxOf(World& world, int64_t product);

/// What that box holds, or a new draw of the mystery boxes that the product pays for.
/// None for any other product, also once the sale is over: then it gives its diamonds.
std::optional<std::vector<game::ItemCount>> contentsOfPack(World& world, int64_t product);

}  // namespace server
