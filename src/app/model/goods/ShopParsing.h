/*
 * Declares the parsers for shop messages; the message types are merely declared ahead, since the
 * signatures do no more than refer to them.
 */
#pragma once

#include "app/model/goods/Shop.h"
#include "app/model/parse/Messages.h"
#include "app/model/store/MysteryShop.h"

namespace pb {
class MysteryShop;
class Shop;
class Shop_Cell;
}  // namespace pb

namespace game {

std::vector<Shop> parseShopCellList(const Messages<pb::Shop>& shops);
Shop parseShopCell(const pb::Shop& message);
ShopGoods parseShopItemCell(const pb::Shop_Cell& cell);
MysteryShop::Data parseMysteryshop(const pb::MysteryShop& message);

}  // namespace game
