/*
 * Sells stamina for diamonds, with buttons to choose how many purchases to make at once. Each
 * button goes through select(), which stores the wish and redraws; redraw() brings it into range
 * before prices are shown. After a purchase the choice returns to 1 and the texts follow the new
 * counters.
 */
#include "app/module/town/main/purchase/MainBuyPowerController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/store/StaminaPurchaseRules.h"
#include "app/config/store/VipRules.h"
#include "app/manager/connection/CenterRequests.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/controls/Labels.h"
#include "app/services/goods/Purse.h"

namespace game::town {

using common::write;

namespace {

const PhyPower& power() { return ixo.user->role.phypower; }
int powerLeft() { return power().max_buy_times - power().cur_buy_times; }
// The cost and the stamina of the given number of purchases, counted on from those already made
// today.
StaminaPurchase next(int count) { return staminaPurchase(*ixo.data, power().cur_buy_times, count); }

}  // namespace

void MainBuyPowerController::viewDidLoad() {
    DailyPurchasePop::viewDidLoad();
    view().click("minButton", [this] { select(1); });
    // May ask for 0, and the next button for one too many; redraw() corrects both.
    view().click("reduceButton", [this] { select(count_ - 1); });
    view().click("addButton", [this] { select(count_ + 1); });
    view().click("maxButton", [this] { select(powerLeft()); });
    view().click("buyButton", [this] { buy(); });
}

void MainBuyPowerController::select(int count) {
    count_ = count;
    redraw();
}

void MainBuyPowerController::redraw() {
    // With 3 left, a wish for 5 becomes 3 and one for 0 becomes 1. The upper bound is at least 1
    // because std::clamp needs bounds in order, so with none left the count stays 1 behind the
    // closed panel.
    count_ = std::clamp(count_, 1, std::max(1, powerLeft()));
    showPanel(powerLeft());
    const StaminaPurchase total = next(count_);
    write(view(), "diamondText", next(1).diamonds);
    write(view(), "diamond2Text", total.diamonds);
    write(view(), "powerText", ixo.text("menu.stamina_gain", total.stamina));
    write(view(), "timesText", std::to_string(count_));
    write(view(), "times1Text", std::to_string(power().cur_buy_times));
    write(view(), "times2Text", std::to_string(power().max_buy_times));
    // At the highest VIP level there is no next one, so the line names that level itself.
    const int nextVip = std::min(ixo.user->role.vip_level + 1, VIP_MAX);
    write(view(), "nexttimesText",
          ixo.text("menu.vip_allows_purchases", nextVip, ixo.data->get<VIPRow>(nextVip).STA_TIMES));
}

void MainBuyPowerController::buy() {
    // Uses the count as redraw() last limited it, so price and request agree with what is shown.
    if (!checkPrice({ITEM_DIAMOND_ID, next(count_).diamonds})) return;
    requests::buyPhyPower(count_,
                          [self = shared(this)](const ResourceSummary&) { self->select(1); });
}

}  // namespace game::town
