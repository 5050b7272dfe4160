/*
 * Sells goods for the hunting currencies on two screens. The shop asks the server for its goods
 * each time init runs, turns the answer into Goods and fills a cell with each. A cell's button
 * checks the price of one purchase and passes the goods to the confirm screen, which takes a count
 * and sends the order. Both requests hold their controller until the answer is in.
 */
#include "app/module/challenge/hunting/Shop.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/AmountLine.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "engine/base/Weakly.h"
#include "proto/hunting.pb.h"

namespace game::hunting {

using namespace engine;
using namespace common;

namespace {

constexpr double PRICE_FONT = 28;

/// Without what this client doesn't know.
std::vector<Goods> parseGoods(const pb::EdenHuntShopGetResp& resp) {
    std::vector<Goods> all;
    for (const pb::EdenHuntShopGetResp::Goods& sent : resp.shop()) {
        // An item without a name is one that this client's tables don't have, so it is left out of
        // the list.
        if (itemName(sent.item().id()).empty()) continue;
        all.push_back({sent.idx(), {sent.item().id(), sent.item().num()}, {}});
        // Costs with a number of 0 or less are dropped, so goods may end up with an empty price.
        for (const pb::Item& cost : sent.cost_items())
            if (cost.num() > 0) all.back().costs.push_back({cost.id(), cost.num()});
    }
    return all;
}

void fillGoods(View& cell, const Goods& goods, int) {
    constexpr double NAME_ROOM = 226;
    itemIconIn(cell.get("icon"), {.data = iconOf(goods.item), .enableTipOnScreen = true});
    write(cell, "name", itemName(goods.item.id), NAME_ROOM);
    showAmounts(cell.get("price"), goods.costs, PRICE_FONT);
    // The goods are captured by value, so the button doesn't depend on the list's own entry, which
    // an update may replace.
    cell.click("btn111", [goods] {
        if (checkPrice(goods.costs, "common.too_few_items"))
            ixo.game->openUI(HUNTING_SHOP_CONFIRM, {goods});
    });
}

}  // namespace

// ---- the shop ----------------------------------------------------------------------------------

ShopController::ShopController()
    : SubController({.title = "View/Common/txt/hunting_shop_title.png", .clean = true}) {}

void ShopController::viewDidLoad() {
    constexpr size_t PURSES = 2;
    goods_ = &listIn<Goods>(view().get("goods_list"), {.layout = "View/Hunting/ShopCell.csb",
                                                       .columns = 2,
                                                       .gap = 4,
                                                       .sideways = true,
                                                       .arrow = "View/Hunting/more_right.png"});
    goods_->fill = fillGoods;
    ex::richLabel(op().str(ixo.text("hunting.no_returns"))
                      .fontSize(18)
                      .icon_gap(5)
                      .icon_width(24)
                      .anchor(LEFT_CENTER)
                      .to(view().get("hint_time")));
    const std::vector<int64_t>& currencies = ixo.data->constants().Leyuan_Shop;
    // Bounded on both sides: with one currency the second purse isn't touched, and a third
    // currency isn't shown. The first currency goes to money1, the second to money2.
    for (size_t at = 0; at < std::min(PURSES, currencies.size()); ++at) {
        Node& purse = view().get("money" + std::to_string(at + 1));
        purse.setVisible(true);
        priceIn(purse, {currencies[at], 0}, {.owned = true});
    }
}

void ShopController::init() {
    // Empties the list first, so goods from an earlier visit don't stand there until the answer
    // comes.
    goods_->show({});
    nets.ask("hunting.shop.get", [self = shared(this)](const pb::EdenHuntShopGetResp& resp) {
        self->goods_->update(parseGoods(resp));
    });
}

// ---- a purchase --------------------------------------------------------------------------------

void ShopConfirmController::init() {
    // goods() follows the optional without a test of its own, so this has to come before its first
    // use.
    require(arguments(HUNTING_SHOP_CONFIRM).goodsData.has_value());
    offer(goods().item, goods().costs);
}

void ShopConfirmController::showCost(const std::vector<ItemCount>& total) {
    showAmounts(view().get("cost"), total, PRICE_FONT, anchor::LEFT_CENTER);
}

void ShopConfirmController::buy(int64_t count) {
    pb::EdenHuntShopBuyReq req;
    // The server knows the goods by this key, not by their place in the list.
    req.set_idx(goods().idx);
    req.set_num(count);
    // The screen closes when the purchase is answered, not when it is sent.
    sendRequest("hunting.shop.buy", req, {.rewards = true},
                [self = shared(this)](const pb::EdenHuntShopBuyResp&) { self->close(); });
}

}  // namespace game::hunting
