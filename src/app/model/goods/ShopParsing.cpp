/*
 * Turns shop messages into shops, from the list down to the single offer: parseShopCellList calls
 * parseShopCell, which calls parseShopItemCell, which leaves the thing on sale to parseItem. The
 * mystery shop has a message of its own and is read in one go.
 */
#include "app/model/goods/ShopParsing.h"

#include "app/model/goods/GoodsParsing.h"
#include "app/model/parse/Take.h"
#include "proto/shop.pb.h"

namespace game {

std::vector<Shop> parseShopCellList(const Messages<pb::Shop>& shops) {
    return parseEach(shops, parseShopCell);
}

Shop parseShopCell(const pb::Shop& message) {
    Shop shop;
    TAKE(shop, message, shop_id, refresh_times, next_free_fresh_time);
    shop.shop_items = parseEach(message.shop_items(), parseShopItemCell);
    return shop;
}

ShopGoods parseShopItemCell(const pb::Shop_Cell& cell) {
    // parseItem doesn't fill the item's flag, so it stays 0; the flag taken below is the offer's
    // own.
    ShopGoods goods{.item = parseItem(cell.item()), .cost = cell.cost()};
    TAKE(goods, cell, flag, idx);
    return goods;
}

MysteryShop::Data parseMysteryshop(const pb::MysteryShop& message) {
    MysteryShop::Data shop;
    TAKE(shop, message, stop_time, good_id, total_recharge);
    shop.item_list = parseEach(message.item_list(), [](const pb::MysteryShop::Offer& sent) {
        MysteryShop::Offer offer;
        TAKE(offer, sent, flag, get);
        return offer;
    });
    return shop;
}

}  // namespace game
