/*
 * Runs the shop where the points from draws are spent, and the dialog that buys there. Opening it
 * turns the shop's type into a pool and that pool's score, which fix the currency and the texts;
 * then the goods are fetched, sorted and listed. A tick each second keeps the countdown and
 * fetches again once the earliest good has expired. Both controllers hold the same ScoreGood
 * objects: the dialog adds a purchase to the good and posts SUMMON_SHOP_ONBUY, upon which the shop
 * redraws without asking the server.
 */
#include "app/module/goods/summon/ScoreShop.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/GoodsEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/parse/Take.h"
#include "app/module/common/goods/AmountLine.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/goods/summon/Draws.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/base/Log.h"
#include "proto/summon.pb.h"

namespace game::summon {

using namespace engine;
using namespace common;

namespace {

/// By type, from 1.
constexpr struct Front {
    const char* title;
    TextName hint;
    TextName timeless;  ///< in place of the countdown
    int keeper;
} FRONTS[] = {{"pet", "summon.shop_pays_whiskers", "summon.shop_whiskers_note", 2},
              {"equip", "summon.shop_pays_tokens", "summon.shop_tokens_note", 3},
              {"card", "summon.shop_pays_corners", "summon.shop_corners_note", 1}};

constexpr int LIMITED = 1;
constexpr double REFETCH_PAUSE = 2;

std::shared_ptr<ScoreGood> parseGood(const pb::JiFenShop::Good& sent) {
    const auto good = std::make_shared<ScoreGood>();
    TAKE(*good, sent, idx, flag);
    good->item = {sent.item().id(), sent.item().num()};
    good->price = sent.price();
    good->buy_limit = sent.buy_limit();
    good->buy_times = sent.buy_times();
    return good;
}

}  // namespace

// ---- the shop ----------------------------------------------------------------------------------

void SummonScoreShopController::viewDidLoad() {
    list_ = &listIn<Good>(view().get("list"), {.layout = "View/SummonUI/ScoreShopCell.csb",
                                               .columns = 2,
                                               .sideways = true,
                                               .empty = {},
                                               .arrow = "View/Common/img/common_img_more.png"});
    list_->fill = [this](View& cell, const Good& good, int) { fillCell(cell, *good); };
    every(1, [this] { updateTimer(); });
}

void SummonScoreShopController::init() {
    const auto pool = getKindOfShop(arguments(SUMMON_SCORE_SHOP).type);
    if (!pool) logError("summon", "invalid shop type");
    const auto score = pool ? scoreOf(*pool) : std::nullopt;
    type_ = score ? score->type : 0;
    // With no score for the type there is nothing to sell, so the screen closes in the next frame;
    // type_ stays 0 and keeps updateTimer() away from FRONTS.
    if (!score) return nextFrame("close", [this] { close(); });
    currency_ = score->item;
    shopId_ = 0;
    // Goods of an earlier visit go now, so that the redraw below shows an empty list without the
    // notice that the shop is empty.
    goods_.reset();
    expiry_ = {};

    // Types count from 1 and FRONTS from 0, so type 3 takes the row at index 2; a fourth type
    // would need a fourth row.
    const Front& front = FRONTS[type_ - 1];
    setTitle(formatText("View/Common/txt/summon_shop_title_{1}.png", front.title));
    view().get<Sprite>("keeper").setPicture(
        formatText("View/SummonUI/summon_shop_npc_{1}.png", front.keeper));
    view().get<Label>("hint").setText(ixo.text(front.hint));
    view().get<Label>("currencyName").setText(itemName(currency_));
    priceIn(view().get("held"), {currency_}, {.owned = true});
    fetch();
    redraw();
}

void SummonScoreShopController::onEnter() {
    ixo.evt->regist(this, SUMMON_SHOP_ONBUY, [this] { redraw(); });
}

void SummonScoreShopController::fetch() {
    pb::JiFenShopGetReq req;
    req.set_shop_id(type_);
    nets.ask("summon.shop.get", req,
             [self = shared(this), type = type_](const pb::JiFenShopGetResp& resp) {
                 // An answer that comes after the screen has turned to another type is dropped, or
                 // it would list goods priced in the wrong currency.
                 if (type == self->type_) self->take(resp);
             });
}

void SummonScoreShopController::take(const pb::JiFenShopGetResp& resp) {
    if (resp.has_shop()) shopId_ = resp.shop().shop_id();
    goods_ = parseEach(resp.shop().shop_items(), parseGood);
    // Lower flags come first, and goods of one flag go by idx: flag 0 with idx 7 stands before
    // flag 1 with idx 2.
    std::ranges::sort(*goods_, {},
                      [](const Good& good) { return std::pair(good->flag, good->idx); });
    expiry_ = {};
    for (const auto& good : resp.shop().shop_items()) {
        LocalTime end;
        game::take(end, good.expire_time());
        // The earliest end wins and goods without one are passed over: none, 500 and 300 give 300.
        if (end && (!expiry_ || end < expiry_)) expiry_ = end;
    }
    redraw();
}

void SummonScoreShopController::redraw() {
    list_->update(goods_.value_or(std::vector<Good>()));
    showEmptyNotice(*list_, goods_ && goods_->empty(), ixo.text("common.shop_empty"));
    updateTimer();
}

void SummonScoreShopController::fillCell(View& cell, const ScoreGood& good) {
    const bool limited = good.flag == LIMITED, soldOut = limited && good.soldOut();
    itemIconIn(cell.get("icon"), {.data = iconOf(good.item), .enableTipOnScreen = true});
    cell.get<Label>("name").setText(itemName(good.item.id));
    // A limit of 5 with 2 bought reads 3/5; the first number stops at 0 if more were bought than
    // the limit allows.
    ex::set(cell.get("left"),
            op().visible(limited).str(
                formatText("{1}{2}/{3}", ixo.text("summon.shop_left"),
                           std::max<int64_t>(good.buy_limit - good.buy_times, 0), good.buy_limit)));
    cell.get("sold").setVisible(soldOut);
    cell.get("recommended").setVisible(limited && !soldOut);
    showAmounts(cell.get("price"), {{currency_, good.price}});
    ex::gray(cell.get("btn_buy"), soldOut);
    // The button keeps the idx and not the good, so buy() looks up what the list holds at the time
    // of the click.
    cell.click("btn_buy", [this, idx = good.idx] { buy(idx); });
}

void SummonScoreShopController::updateTimer() {
    if (type_ == 0) return;
    auto& line = view().get<Label>("timer");
    if (!expiry_) return line.setText(ixo.text(FRONTS[type_ - 1].timeless));
    const int64_t left = expiry_ - ixo.time->nowtime();
    line.setText(ixo.text("summon.new_goods_in", toCountTime(double(left), true)));
    // take() ends in this method too, so an answer that has already expired would ask again at
    // once without these checks.
    if (left > 0 || timers::running(refetchMark_) || nets.socket.waits("summon.shop.get")) return;
    // An empty timer serves as the mark that a fetch was made less than REFETCH_PAUSE ago.
    refetchMark_ = once(REFETCH_PAUSE, [] {});
    fetch();
}

void SummonScoreShopController::buy(int64_t idx) {
    const auto& goods = list_->items();
    const auto good = std::ranges::find(goods, idx, &ScoreGood::idx);
    if (good == goods.end() || (*good)->soldOut()) return;
    if (checkPrice({currency_, (*good)->price}, "summon.too_few_points"))
        ixo.game->openUI(SUMMON_SCORE_SHOP_CONFIRM, {*good, shopId_, currency_});
}

// ---- a purchase --------------------------------------------------------------------------------

void ScoreShopConfirmController::init() {
    const ScoreConfirmOptions& wanted = arguments(SUMMON_SCORE_SHOP_CONFIRM);
    require(wanted.goodsData != nullptr);
    const ScoreGood& good = *wanted.goodsData;
    // A limit of 5 with 2 bought passes on 3 as what is left; a limit of 0 passes none, which
    // stands for no limit.
    offer(good.item, {{wanted.costType, good.price}},
          good.buy_limit > 0 ? std::optional(good.buy_limit - good.buy_times) : std::nullopt);
}

void ScoreShopConfirmController::showCost(const std::vector<ItemCount>& total) {
    showAmounts(view().get("cost"), total);
}

void ScoreShopConfirmController::buy(int64_t count) {
    const ScoreConfirmOptions& wanted = arguments(SUMMON_SCORE_SHOP_CONFIRM);
    pb::JiFenShopBuyReq req;
    req.set_shop_id(wanted.shopId);
    req.set_idx(wanted.goodsData->idx);
    req.set_num(count);
    sendRequest("summon.shop.buy", req, {.rewards = true},
                [self = shared(this), good = wanted.goodsData, count](const pb::JiFenShopBuyResp&) {
                    // This must come before the event, since the shop's redraw reads buy_times
                    // from the good it shares with this dialog.
                    good->buy_times += count;
                    ixo.evt->post(SUMMON_SHOP_ONBUY);
                    self->close();
                });
}

}  // namespace game::summon
