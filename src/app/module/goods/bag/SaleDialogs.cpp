/*
 * Runs two popups: one sells or uses a stack part by part, the other sells a whole list of
 * valuables at once. The first works on its own copy of the entry, left_: a press of the button
 * splits off a part and hands it to the caller's callback, which has to do the actual selling or
 * using. The second calls sellItems itself and closes from the callback it passes along.
 */
#include "app/module/goods/bag/SaleDialogs.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/goods/bag/BagEntries.h"
#include "app/module/goods/bag/BagRequests.h"
#include "engine/ui/Button.h"

namespace game::bag {

using namespace engine;
using namespace common;

namespace {

void showProceeds(const View& view, int64_t coins) {
    priceIn(view.get("price"), {ITEM_COIN_ID, coins}, {.fontSize = 24, .warn = false});
}

}  // namespace

// ---- how many ----------------------------------------------------------------------------------

void BagSaleAdjustUIController::viewDidLoad() {
    amount_ = &stepperIn(view().get("stepper"));
    amount_->onChange = [this] { showPrice(); };
    view().click("btn_ok", [this] { command(); });
}

void BagSaleAdjustUIController::init() {
    left_ = arguments(BAG_SALE_ADJUST).itemData;
    const std::string verb = ixo.text(inUseMode() ? "bag.use_it" : "bag.sell_it");
    view().get<Label>("title").setText(verb);
    view().get<Button>("btn_ok").title().setText(verb);
    view().get("priceLine").setVisible(!inUseMode());
    view().get<Label>("limit").setText(
        inUseMode() ? ixo.text("bag.at_once", mostUsedAtOnce(left_.id)) : "");
    redraw();
}

void BagSaleAdjustUIController::redraw() {
    showEntryHead(view(), left_);
    // A sale may take the whole stack, while use is also held to the item's limit: with 250 left
    // and a limit of 100, most is 100.
    const int64_t most = inUseMode() ? std::min(left_.num, mostUsedAtOnce(left_.id)) : left_.num;
    amount_->setRange(most, inUseMode() ? most : 1);
    showPrice();
}

void BagSaleAdjustUIController::showPrice() {
    showProceeds(view(), configOf(left_).price() * amount_->amount());
}

void BagSaleAdjustUIController::command() {
    const auto cb = arguments(BAG_SALE_ADJUST).cb;
    if (!cb || left_.num < amount_->amount()) return;
    BagEntry part = left_;
    part.num = amount_->amount();
    left_.num -= part.num;
    // Splits the guids so that both halves match their num. With 5 pieces and an amount of 2,
    // left_.num is already 3 here: the part drops the first 3 guids and keeps the last 2, while
    // left_ keeps the first 3. This needs one guid for each piece, and left_.num lowered
    // beforehand.
    if (!part.guids.empty()) {
        part.guids.erase(part.guids.begin(), part.guids.begin() + left_.num);
        left_.guids.resize(size_t(left_.num));
    }
    cb(part);
    left_.num == 0 ? close() : redraw();
}

// ---- valuables ---------------------------------------------------------------------------------

void BagSaleValuableUIController::viewDidLoad() {
    view().click("btn_ok", [this] {
        sellItems(arguments(BAG_SALE_VALUABLE).itemList, weakly(this, [this] { close(); }));
    });
}

void BagSaleValuableUIController::init() {
    const std::vector<ItemCount>& valuables = arguments(BAG_SALE_VALUABLE).itemList;
    int64_t total = 0;
    for (const auto& [id, count] : valuables) total += getItemConfig(*ixo.data, id).price() * count;
    rewardsIn(view().get("list"), iconsOf(valuables), {.columns = 6, .gap = 12});
    showProceeds(view(), total);
}

}  // namespace game::bag
