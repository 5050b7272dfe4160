/*
 * Shows the shop that the type argument names and sells its goods. init clears what the last shop
 * left and asks for goods; take stores an answer and redraws. A tick each second drives both the
 * countdown to new goods and the keeper's idle talk. The screen can change shops while a request
 * is under way, so callbacks carry the shop id they were sent for and compare it with the current
 * one. The flag awaited_ keeps the ticks from asking again while goods are on their way.
 */
#include "app/module/common/shop/ShopUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/figures/BubbleDialog.h"
#include "app/config/goods/ShopRules.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/goods/ShopParsing.h"
#include "app/module/common/Options.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/common/shop/Valuables.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "proto/shop.pb.h"

namespace game::common {

using namespace engine;

namespace {

// The layout has nodes named "1" to "6" for these; goods past the sixth aren't drawn.
constexpr size_t SLOTS = 6;
constexpr int IDLE_SECONDS = 10;
constexpr double BUBBLE_SECONDS = 3;
/// So that not all players ask in the same second.
constexpr int LATEST_REFETCH_MS = 10'000;
// One place per shop, indexed by shop id less 1. A new shop needs an entry here, since init
// refuses types beyond the length of this list.
constexpr Vec2 BUBBLE_POS[] = {{50, 0}, {75, 25}, {60, 10}, {50, 0}, {50, 0}};

}  // namespace

void ShopUIController::viewDidLoad() {
    view().click("btn_refresh", [this] { refresh(); });
    view().click("btn_touch", [this] {
        // While a bubble is up, a tap neither replaces it nor restarts the idle count.
        if (talking()) return;
        showConversation(config_.Touch_Talk);
        idle_ = 0;
    });
    watchHoldings(view(), [this] { showHoldings(); });
    every(1, [this] { tick(); });
}

void ShopUIController::init() {
    const int type = arguments(SHOP).type;
    const auto* config = ixo.data->find<Shop_CurrencyRow>(type);
    // A type above 5 is refused even if it has a row, because there is no bubble position for it.
    if (!config || type > std::ssize(BUBBLE_POS)) {
        logError("shop", "invalid shop type");
        // Closing waits for the next frame, so that init has returned by then.
        return nextFrame("close", [this] { close(); });
    }
    config_ = *config;
    // Without this the goods of the previous shop would stay on show, and on sale, until the
    // answer comes.
    shop_.reset();
    idle_ = 0;
    view().get<Sprite>("bg").setPicture(
        formatText("View/Common/shop/common_shop_bg_{1}.jpg", type));
    view().get<Sprite>("keeper").setPicture(formatText("View/Common/shop/keeper_{1}.png", type));
    view().get<Sprite>("img_currency").setPicture(itemPicture(config_.Currency));
    view().get<Sprite>("img_refresh_currency").setPicture(itemPicture(config_.Refresh_Currency));
    view().get<Label>("lab_currency").setText(itemName(config_.Currency));
    // Has to come before redraw, which ends in updateTimer. With no shop yet the time left counts
    // as 0, and only awaited_, set by fetch, stops it from planning a second request.
    fetch();
    redraw();

    view().get("talk").removeChildren();
    // A greeting still pending from the opening before would otherwise speak as well.
    stop(greeting_);
    greeting_ = once(1, [this] { showConversation(config_.Open_Talk); });
    nextFrame("valuables", saleSellItem);
}

// ---- the goods ---------------------------------------------------------------------------------

void ShopUIController::fetch() {
    pb::ShopGetReq req;
    req.set_shop_id(config_.Shop_ID);
    // This request takes the place of a planned one, so the timer is stopped and updateTimer plans
    // no other.
    awaited_ = true;
    stop(refetch_);
    nets.ask("shop.fetch", req,
             [self = shared(this), type = config_.Shop_ID](const pb::ShopGetResp& resp) {
                 if (resp.shops_size() > 0)
                     self->take(type, parseShopCellList(resp.shops()).front());
             });
}

void ShopUIController::take(int type, Shop shop) {
    // If shop 1 answers after the screen has turned to shop 2, the answer is dropped and awaited_
    // stays set for the one still due.
    if (type != config_.Shop_ID) return;
    shop_ = std::move(shop);
    // Cleared before redraw, so that goods which have already run out by then get a new request
    // planned at once.
    awaited_ = false;
    stop(refetch_);
    redraw();
}

Node& ShopUIController::slot(size_t index) const {
    return view().get("items").get(std::to_string(index + 1));
}

void ShopUIController::redraw() {
    const size_t count = shop_ ? shop_->shop_items.size() : 0;
    for (size_t i = 0; i < SLOTS; ++i)
        showGoods(slot(i), i < count ? &shop_->shop_items[i] : nullptr);
    // The count is 0 both while loading and in an empty shop; only the latter shows the notice.
    showEmptyNotice(view().get("shelf"), shop_ && count == 0, ixo.text("common.shop_empty"));
    const auto price = calConsume();
    view().get("refresh").setVisible(shop_ && price);
    write(view(), "lab_consume", price.value_or(0));
    showHoldings();
    updateTimer();
}

void ShopUIController::showGoods(Node& slot, const ShopGoods* goods) {
    slot.setVisible(goods);
    // A slot without goods is just hidden and keeps its old contents, since the next goods fill it
    // anew.
    if (!goods) return;
    ItemIcon& icon =
        itemIconIn(slot.get("icon"),
                   {.data = {.id = goods->item.id,
                             .num = goods->item.num,
                             .cost = goods->cost,
                             .currency = config_.Currency},
                    .onBuy = weakly(this, [this](Controller& buy) { onBuyItem(chosen_, buy); })});
    icon.setGray(goods->flag != 0);
    // Holds a copy of the goods, because take can replace the list that the pointer leads into
    // while the slot can still be tapped.
    const auto choose = [this, &icon, offer = *goods] {
        chosen_ = offer;
        icon.showBuyOnScreen();
    };
    // The icon and the slot around it do the same, so a tap on the name or the cost opens the tip
    // too.
    icon.onClick(choose);
    view().clicks().setClick(slot, choose);
    slot.get("sold").setVisible(goods->flag != 0);
    slot.get<Label>("name").setText(itemName(goods->item.id));
    slot.get<Label>("cost").setText(std::to_string(goods->cost));
    slot.get<Sprite>("currency").setPicture(itemPicture(config_.Currency));
}

void ShopUIController::showHoldings() {
    const int64_t has = held(config_.Currency);
    write(view(), "lab_has", has);
    for (size_t i = 0; shop_ && i < std::min(SLOTS, shop_->shop_items.size()); ++i) {
        const ShopGoods& goods = shop_->shop_items[i];
        // Holding 80 marks an unsold cost of 100 as short. Sold goods stay white, whatever the
        // player holds.
        slot(i).get<Label>("cost").setTextColor(goods.flag == 0 && has < goods.cost ? SHORT
                                                                                    : WHITE);
    }
}

void ShopUIController::tick() {
    updateTimer();
    // The tenth tick in a row without a tap on the keeper or an attempt to buy makes the keeper
    // speak, and the count starts over.
    if (++idle_ < IDLE_SECONDS) return;
    idle_ = 0;
    showConversation(config_.Idle_Talk);
}

void ShopUIController::updateTimer() {
    const int64_t left = shop_ ? shop_->next_free_fresh_time - ixo.time->nowtime() : 0;
    view()
        .get<Label>("lab_timer")
        .setText(left > 0 ? ixo.text("shop.new_goods_in") + " " + formatTimeStamp(double(left))
                          : ixo.text("shop.is_unpacking"));
    // The exchange is reached only once the time is up. The first tick then finds false, sets the
    // flag and plans a request 0 to 10 seconds ahead; later ticks find true and leave.
    if (left > 0 || std::exchange(awaited_, true)) return;
    // The old goods stay until the new ones are there.
    refetch_ = once(double(random(0, LATEST_REFETCH_MS)) / 1000, [this] { fetch(); });
}

// ---- buying ------------------------------------------------------------------------------------

ShopGoods* ShopUIController::find(const ShopGoods& offer) {
    if (!shop_) return nullptr;
    // Compares offers, not positions, as new goods may have taken the same slot. The pointer
    // returned leads into shop_ and holds until take replaces it.
    const auto found = std::ranges::find_if(
        shop_->shop_items, [&](const ShopGoods& goods) { return goods.sameOffer(offer); });
    return found == shop_->shop_items.end() ? nullptr : &*found;
}

void ShopUIController::onBuyItem(const ShopGoods& offer, Controller& holder) {
    idle_ = 0;
    // The offer is what the player saw on opening the tip. The list may have changed since, so the
    // current entry is looked up and its flag and cost are the ones that count.
    const ShopGoods* goods = find(offer);
    if (!goods) {
        ixo.game->showTip(ixo.text("common.shop_changed"));
        return holder.close();
    }
    if (goods->flag != 0) return ixo.game->showTip(ixo.text("shop.already_bought"));
    if (!checkPrice({config_.Currency, goods->cost}, "shop.cannot_afford")) return;

    pb::ShopBuyReq req;
    req.set_shop_id(config_.Shop_ID);
    req.set_item_index(goods->idx);
    // The offer is captured as a copy, since the reference is to chosen_, which the next tap
    // overwrites. The tip may be gone before the answer comes, so closing it goes through a weak
    // callback.
    sendRequest("shop.buy", req, {.rewards = true},
                [self = shared(this), type = config_.Shop_ID, offer,
                 close = std::function<void()>(weakly(&holder, [&holder] { holder.close(); }))](
                    const pb::ShopBuyResp&) {
                    // Looked up again, because a pointer from before the request may be stale. If
                    // the shop or its goods have changed, nothing is marked as sold.
                    ShopGoods* bought = type == self->config_.Shop_ID ? self->find(offer) : nullptr;
                    if (bought) bought->flag = 1;
                    self->redraw();
                    close();
                });
}

std::optional<int> ShopUIController::calConsume() const {
    // A negative count of refreshes, or no shop yet, is priced as 0 refreshes.
    return shopRefreshPrice(config_, shop_ ? std::max(shop_->refresh_times, 0) : 0);
}

void ShopUIController::refresh() {
    const int price = calConsume().value_or(0);
    if (!checkPrice({config_.Refresh_Currency, price}, "common.shop_short")) return;
    ixo.game->confirm(ixo.text("shop.ask_refresh", price), weakly(this, [this] { sendRefresh(); }));
}

void ShopUIController::sendRefresh() {
    pb::ShopRefreshReq req;
    req.set_shop_id(config_.Shop_ID);
    sendRequest("shop.refresh", req, {},
                [self = shared(this), type = config_.Shop_ID](const pb::ShopRefreshResp& resp) {
                    // An answer without a shop leads to a separate request for the goods.
                    resp.has_shop() ? self->take(type, parseShopCell(resp.shop())) : self->fetch();
                });
}

// ---- the keeper --------------------------------------------------------------------------------

void ShopUIController::showConversation(const std::vector<TextId>& lines) {
    Node& talk = view().get("talk");
    talk.removeChildren();
    // With no lines the old bubble still goes, and the random index below isn't drawn from an
    // empty range.
    if (lines.empty()) return;
    const TextId line = lines[size_t(random(0, std::ssize(lines) - 1))];
    const auto bubble = make<BubbleDialog>(
        BubbleDialog::Options{.msg = ixo.string(line, "no string"), .clear = BUBBLE_SECONDS});
    // Shop ids start at 1, so shop 2 gets the second place, {75, 25}.
    ex::set(*bubble, op().pos(BUBBLE_POS[config_.Shop_ID - 1]).to(talk));
    view().play("talk");
}

}  // namespace game::common
