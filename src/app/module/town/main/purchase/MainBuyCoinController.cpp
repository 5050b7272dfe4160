/*
 * Sells coins for diamonds, one purchase or up to ten at a time, and shows the result in a second
 * popup. Prices and remaining purchases are worked out anew from the role's counters each time, so
 * a redraw after the reply is enough to bring them up to date. The result popup reads the separate
 * purchases from the same record and takes the sum of coins from its arguments.
 */
#include "app/module/town/main/purchase/MainBuyCoinController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/store/CoinPurchaseRules.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/ResourceSync.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/controls/TitleLight.h"
#include "app/module/town/main/Options.h"
#include "app/services/goods/Purse.h"

namespace game::town {

using namespace engine;
using common::write;

namespace {

const OrunTouch& orun() { return ixo.user->role.orun; }
// With 30 allowed and 24 used, 6 are left; tenOrRest() then gives 6, with 18 left it gives 10, and
// below 0 it gives 0.
int coinsLeft() { return orun().max_times - orun().cur_times; }
/// What the button for ten really buys.
int tenOrRest() { return std::clamp(coinsLeft(), 0, 10); }
// The price depends on how many were already bought today, so it is looked up by that count.
int nextPrice() { return coinPurchase(*ixo.data, orun().cur_times).Cost; }
// Prices a run of purchases that starts at today's count, not at the first of the day.
int priceOf(int times) { return coinPurchasePrice(*ixo.data, orun().cur_times, times); }

}  // namespace

void MainBuyCoinController::viewDidLoad() {
    // The base class sets up the VIP button; an override that leaves this call out loses it.
    DailyPurchasePop::viewDidLoad();
    view().click("oneButton", [this] { buy(requests::CoinPurchase::ONCE, 1); });
    // The number is worked out at the tap, not when the popup loads, since earlier purchases lower
    // it.
    view().click("tenButton", [this] { buy(requests::CoinPurchase::TEN_TIMES, tenOrRest()); });
}

void MainBuyCoinController::redraw() {
    showPanel(coinsLeft());
    write(view(), "timesText",
          ixo.text("menu.coins_bought_today", orun().cur_times, orun().max_times));
    write(view(), "diamondText", nextPrice());
    write(view(), "zcoinText", orun().next_orun);
    write(view(), "onePrice", nextPrice());
    // Price and caption both use tenOrRest(), so with 6 left the button offers six and names the
    // price of six.
    write(view(), "tenPrice", priceOf(tenOrRest()));
    write(view(), "tenButton", ixo.text("menu.buy_times", tenOrRest()));
}

// The number of times serves only the price check; the request carries the kind of purchase, which
// stays TEN_TIMES even when fewer than ten are left.
void MainBuyCoinController::buy(requests::CoinPurchase purchase, int times) {
    if (!checkPrice({ITEM_DIAMOND_ID, priceOf(times)})) return;
    requests::buyZCoin(purchase, [self = shared(this)](const ResourceSummary& gains) {
        // The handler holds the popup until the reply, then opens the result over it and redraws
        // the counters beneath.
        ixo.game->openUI(MAIN_COIN_RESULT, {.reward = gains.gets.zcoin});
        self->redraw();
    });
}

void MainCoinResultController::viewDidLoad() {
    ixo.audio->playCommon(sound::COINS);
    // There is one entry for each purchase, and a value above 1 marks a bonus: {1, 3, 1, 2} makes
    // four purchases, two of them with a bonus.
    const auto purchases = std::ssize(orun().last_crit);
    const auto critical = std::ranges::count_if(orun().last_crit, [](int n) { return n > 1; });
    if (purchases > 1)
        view()
            .get<Label>("timesText")
            .setText(ixo.text("menu.how_many_purchases", purchases) +
                     (critical ? ixo.text("menu.how_many_with_bonus", critical) : ""));

    // There are only two titles, so a run of six also gets the one for ten.
    const std::string title = purchases > 1 ? "orun_ten" : "orun_one";
    // The name is both folder and file: "orun_one" becomes "View/Main/orun_one/orun_one.gaf".
    const auto file = [](const std::string& name) {
        return formatText("View/Main/{1}/{1}.gaf", name);
    };
    common::showTitleLight(view().get("titleNode"),
                           {.effects = {file(title), file(title + "_Add")}});

    Node& gains = view().get("textNode");
    // A single purchase writes no line about the number of times, and its gains sit 20 higher.
    if (purchases == 1) gains.setY(gains.position().y + 20);
    ex::richLabel(
        op().str(formatText("[ii={1}]{2}", ITEM_COIN_ID, arguments(MAIN_COIN_RESULT).reward))
            .strColor(WHITE)
            .fontSize(64)
            .icon_width(80)
            .icon_gap(0)
            .anchor(CENTER)
            .name("gains")
            .to(gains));
    view().click("hitButton", [this] { popSelf(); });
}

}  // namespace game::town
