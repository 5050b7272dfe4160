// The tabs that take diamonds or money.
#include "app/BuildConfig.h"
#include "app/config/activity/ActivityConf.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/events/StoreEvents.h"
#include "app/model/RoleData.h"
#include "app/module/activity/Offering.h"
#include "app/module/activity/wealth/Reels.h"
#include "app/module/common/goods/Price.h"
#include "app/module/story/Options.h"
#include "proto/money.pb.h"
#include "tests/app/StandIn.h"

using namespace game;
using namespace game::activity_kind;
using activity::ACTIVITY_FRAME;
using activity::Reels;
using common::held;

namespace {

// Enters on a day when the tab in question runs, buys or claims through the buttons, and compares
// the client's balance, texts and dots with what the server gave. Where a purchase has to arrive
// at an awkward moment, the test posts the event itself or replaces the server's answer.
class Offers : public Offering<Play> {
protected:
    static engine::Node& card(int index, const char* part) {
        return item("centerNode", index).get(part);
    }
    // The list is emptied before the event is posted, because the open frame looks at it when it
    // refreshes. Nothing closes the frame here; what is still playing may finish first.
    static void endAll() {
        ixo.user->activity.current.clear();
        ixo.evt->post(REFRESH_ACTIVITY);
    }
    // The digits at which the reels stand, five of them with leading zeros, as the tests compare
    // them with "%05d".
    static std::string reels() { return node("node").children().front()->describe(); }
};

TEST(Reels, StopFromLeftToRightOnTheDigits) {
    for (const auto& [number, digits] : {std::pair{211, "00211"}, {0, "00000"}, {98765, "98765"}}) {
        const std::vector<Reels::Travel> steps = Reels::stepsTo(number);
        for (size_t reel = 0; reel < Reels::COUNT; ++reel) {
            // Whole turns do not count towards the digit. For 211, padded to "00211", the third
            // reel has to end 2 * DIGIT past a full turn.
            EXPECT_EQ(steps.back()[reel] % Reels::TURN, (digits[reel] - '0') * Reels::DIGIT);
            if (reel > 0) {
                // More than a whole turn beyond its left neighbour, whatever the two digits are,
                // so that the reels come to rest one after another.
                EXPECT_GT(steps.back()[reel], steps.back()[reel - 1] + Reels::TURN);
            }
        }
    }
}

TEST_F(Offers, APrayerIsPaidAtOnceAndShownWhenTheReelsStop) {
    enterDuring(GOD_OF_WEALTH);
    // One diamond short of the first price, 88: the tap leads to the offer of diamonds instead of
    // a prayer. The one given below closes the gap and lights the dot.
    holdDiamonds(87);
    openTab(GOD_OF_WEALTH);
    tap("play");
    EXPECT_TRUE(shows("DiamondAffirm"));
    back();
    give(ITEM_DIAMOND_ID, 1);
    EXPECT_EQ(dots(GOD_OF_WEALTH), 1);

    const StandIn shown(story::SHOW_REWARD);
    tap("play");
    // The balance has its new value as soon as the reply is in, while the reels still spin. Since
    // all 88 were spent, the balance is the prize itself.
    const int64_t prize = player().diamond;
    EXPECT_GT(prize, 88);
    // A tap during the spin must not pay for a second prayer, hence the single request. The old
    // price of 88 also stays until the reels stop.
    tap("play");
    EXPECT_EQ(timesAsked("activity.godofwealth"), 1);
    EXPECT_EQ(text("t_remain"), "6");
    EXPECT_TRUE(says("88"));
    EXPECT_TRUE(shown.openings.empty());
    wait(6s);
    EXPECT_EQ(reels(), formatText("%05d", prize));
    EXPECT_TRUE(says("188"));
    EXPECT_EQ(shown.openings.at(0).reward.lists.at(0).num, prize);
    // The dot tells whether the next prayer, at 188, can be paid: a prize of 150 gives 0 dots, one
    // of 200 gives 1.
    EXPECT_EQ(dots(GOD_OF_WEALTH), prize >= 188);
}

TEST_F(Offers, LeavingEndsASpinAndTheSeventhPrayerIsTheLast) {
    enterDuring(GOD_OF_WEALTH);
    // Puts the role at the last prayer on the server; entering again brings that to the client.
    // Its price is the 38'888 held next.
    enterAgain([](server::Role& role) {
        role.data().mutable_activity()->mutable_cai_shen_dao()->set_level(7);
    });
    holdDiamonds(38'888);
    openTab(GOD_OF_WEALTH);
    tap("play");
    // Leaves while the reels turn. The 6s would be enough for them to stop, so a reward that still
    // came up would be seen by the check below.
    tap(saying("Single Recharge"));
    wait(6s);
    tap(saying("God of Wealth"));
    wait(6s);
    EXPECT_FALSE(shows("ShowReward"));
    // No padding is needed here, because the seventh prize has five digits.
    EXPECT_EQ(reels(), std::to_string(player().diamond));
    EXPECT_EQ(text("t_remain"), "0");
    EXPECT_FALSE(node("play").enabled());
    EXPECT_EQ(dots(GOD_OF_WEALTH), 0);
}

TEST_F(Offers, TheMonthCardPaysOnceADayForThirtyDays) {
    enterDuring(CONTRACTS);
    openTab(CONTRACTS);
    const int64_t before = player().diamond;
    payWith("btn_buy_m");
    EXPECT_EQ(lastAsked<pb::RechargeReq>("inner.recharge").product(), MONTH_CARD);
    EXPECT_EQ(text("lab_expire_m"), "Active (days left: 29)");
    EXPECT_FALSE(shows("btn_buy_m"));
    EXPECT_EQ(dots(CONTRACTS), 1);
    claim("btn_get_m");
    // The purchase itself brings 358 diamonds and the first daily claim 150, together 508.
    EXPECT_EQ(player().diamond, before + 358 + 150);
    EXPECT_FALSE(node("btn_get_m").enabled());
    EXPECT_EQ(dots(CONTRACTS), 0);

    back();
    // The day of purchase is the first and shows 29 days left; 29 days later is the thirtieth,
    // with 0 left but still a claim. One more day, and the card is for sale again.
    skip(29 * 24h);
    openTab(CONTRACTS);
    EXPECT_EQ(text("lab_expire_m"), "Active (days left: 0)");
    EXPECT_EQ(dots(CONTRACTS), 1);
    claim("btn_get_m");
    back();
    skip(24h);
    openTab(CONTRACTS);
    EXPECT_TRUE(shows("btn_buy_m"));
    EXPECT_EQ(dots(CONTRACTS), 0);
}

TEST_F(Offers, TheYearCardHasItsOwnClaimAndNoButtonWithoutPayments) {
    enterDuring(CONTRACTS);
    build.PAY_ENABLE = false;
    openTab(CONTRACTS);
    EXPECT_FALSE(shows("btn_buy_y") || shows("btn_get_y"));
    build.PAY_ENABLE = true;
    recharge(YEAR_CARD);
    // Taken after the purchase, so that only the 200 of the daily claim are counted and not the
    // diamonds that came with the card.
    const int64_t before = player().diamond;
    claim("btn_get_y");
    EXPECT_EQ(player().diamond, before + 200);
    EXPECT_EQ(text("lab_expire_y"), "Active");
    EXPECT_EQ(dots(CONTRACTS), 0);
}

TEST_F(Offers, TheFundTakesVipsAndPaysEachLevelThatIsReached) {
    enterDuring(FUND);
    openTab(FUND);
    tap(card(0, "get"));
    EXPECT_TRUE(says("Join the fund first."));
    tap("buyButton");
    wait(1s);
    EXPECT_TRUE(says("The fund is open from VIP 3 on."));
    // Raises the VIP level while the tab is open; its text has to follow without a reopening.
    recharge(PRICE_279);
    EXPECT_EQ(text("vipText"), formatText("VIP {1}", player().vip_level));
    back();

    becomeVip(3);
    holdDiamonds(888);
    openTab(FUND);
    tap("buyButton");
    EXPECT_EQ(player().diamond, 0);
    // Three levels of the fund are already reached, one dot for each; the fourth has no claim
    // button yet.
    EXPECT_EQ(dots(FUND), 3);
    EXPECT_FALSE(card(3, "get").visible());
    // Claimed out of order, since no level may depend on the one before it. Together they pay 300
    // + 500 + 600 = 1400 from a balance of 0.
    for (const int level : {2, 0, 1}) {
        EXPECT_TRUE(card(level, "dot").visible());
        claim(card(level, "get"));
        EXPECT_TRUE(card(level, "got").visible());
    }
    EXPECT_EQ(player().diamond, 300 + 500 + 600);
    EXPECT_EQ(dots(FUND), 0);
    // A new login takes the state from the server, which has to remember the claims as well.
    enterAgain();
    EXPECT_EQ(dots(FUND), 0);
}

TEST_F(Offers, AGiftIsBoughtOnceAndOneAboveTheVipLevelLeadsToTheStore) {
    enterDuring(VIP_GIFTS);
    holdDiamonds(30);
    openTab(VIP_GIFTS);
    // A refused purchase must cost nothing and leave the gift for sale: the same button then
    // succeeds with the same 30 diamonds.
    refuse("activity.vipgift.buy");
    tap(card(0, "buyButton"));
    tap(saying("All right"));
    mend();
    const int64_t coins = player().zcoin;
    claim(card(0, "buyButton"));
    EXPECT_EQ(player().diamond, 0);
    EXPECT_EQ(player().zcoin, coins + 300'000);
    EXPECT_TRUE(card(0, "nonButton").visible());
    EXPECT_FALSE(card(0, "numText").visible());

    tap(card(1, "payButton"));
    // The payment is made in the store that the gift led to. Once that is closed, the gift has its
    // buy button without the tab being opened anew.
    EXPECT_TRUE(payWith("priceNode_1.priceButton").contains("VipUp"));
    tap("VipPay.btn_close");
    EXPECT_TRUE(card(1, "buyButton").visible());
}

TEST_F(Offers, TheGiftsOpenAtTheOneInFocus) {
    enterDuring(VIP_GIFTS);
    // Only cards in view are found by their text, so VIP 9 without VIP 2 means that the list was
    // scrolled there.
    open(ACTIVITY_FRAME, {.index = ixo.user->activity.tabOf(VIP_GIFTS), .focus = 9});
    settle();
    EXPECT_TRUE(says("VIP 9"));
    EXPECT_FALSE(says("VIP 2"));
}

TEST_F(Offers, AGiftBoxIsCheckedPaidShownAndCountedUpToItsLimit) {
    enterDuring(CASH_SHOP);
    openTab(CASH_SHOP);
    const int64_t diamonds = player().diamond, coins = player().zcoin;
    for (int bought = 1; bought <= 3; ++bought) {
        tap(item("n_tab", 0).get("b_buy"));
        EXPECT_TRUE(payWith("ActivityCashShop.b_buy").contains("ShowReward"));
        EXPECT_TRUE(says(formatText("Bought {1}/3", bought)));
    }
    // Each box brings 358 diamonds and 300'000 coins, so three make 1074 and 900'000.
    EXPECT_EQ(player().diamond, diamonds + 3 * 358);
    EXPECT_EQ(player().zcoin, coins + 3 * 300'000);

    tap(item("n_tab", 0).get("b_icon"));
    // At 3 of 3 the client itself says no: the count of requests stays at three, and no payment is
    // started.
    tap("ActivityCashShop.b_buy");
    EXPECT_TRUE(says("You have bought all of these."));
    EXPECT_EQ(timesAsked("inner.recharge"), 3);
}

TEST_F(Offers, AGiftBoxIsShownThoughAnotherPurchaseArrivesFirst) {
    enterDuring(CASH_SHOP);
    openTab(CASH_SHOP);
    // The purchase is accepted but nothing is delivered, which keeps the box awaited while another
    // product arrives. Only the delivery of the product that was asked for may show the rewards.
    server.answerWith({{"inner.recharge", [](const server::Role&, const pb::RechargeReq&) {
                            return pb::RechargeResp();  // it is delivered later
                        }}});
    tap(item("n_tab", 0).get("b_buy"));
    tap("ActivityCashShop.b_buy");
    recharge(PRICE_35);
    EXPECT_FALSE(shows(story::SHOW_REWARD));
    recharge(lastAsked<pb::RechargeReq>("inner.recharge").product());
    EXPECT_TRUE(shows(story::SHOW_REWARD));
}

TEST_F(Offers, AnAbandonedGiftBoxIsNeverShownAsBought) {
    enterDuring(CASH_SHOP);
    openTab(CASH_SHOP);
    // The refusal has to end the waiting for this box. Otherwise the notice and the other product
    // that follow could be taken for its delivery.
    refuse("inner.recharge");
    tap(item("n_tab", 0).get("b_buy"));
    payWith("ActivityCashShop.b_buy");

    pb::ActivityNotify notify;
    notify.set_result("OK");
    push("activity.notify", notify);
    recharge(PRICE_35);
    EXPECT_FALSE(shows(story::SHOW_REWARD));
}

TEST_F(Offers, MysteryBoxesOpenWhenTheServerHasDeliveredThem) {
    enterDuring(MYSTERY_BOXES);
    openTab(MYSTERY_BOXES);
    EXPECT_TRUE(shows("combo"));
    // Neither another product nor a notice for the boxes with code 1 may start the opening, so the
    // animation's node stays empty.
    recharge(PRICE_35);
    pb::RechargeNotify nothing;
    nothing.set_code(1);
    nothing.set_product(FIVE_BOXES);
    push("recharge.notify", nothing);
    EXPECT_TRUE(node("animNode").children().empty());

    const int64_t points = player().vip_score;
    EXPECT_TRUE(payWith(item("listNode", 0).get("btn_buy")).contains("ShowReward"));
    EXPECT_EQ(lastAsked<pb::RechargeReq>("inner.recharge").product(), FIVE_BOXES);
    EXPECT_EQ(player().vip_score, points + 358);
    // After the display is closed, the animation must be gone and the screen free for taps again.
    EXPECT_TRUE(node("animNode").children().empty());
    EXPECT_FALSE(shows("DataLoading"));
}

TEST_F(Offers, MysteryBoxesAreSoldUntilTheEndOfTheEventAndThenTheirTabGoes) {
    enterDuring(MYSTERY_BOXES);
    openTab(MYSTERY_BOXES);
    // Entered on the first day, six days more lead to the seventh, and the next midnight ends the
    // run. The page is still there at that moment, so the tap has to be turned down by the client,
    // before any request.
    skip(6 * 24h);
    skipTo("00:00");
    tap(item("listNode", 0).get("btn_buy"));
    EXPECT_TRUE(says("This event is over."));
    EXPECT_EQ(timesAsked("inner.recharge"), 0);
    wait(7s);
    EXPECT_FALSE(shows("listNode"));
}

TEST_F(Offers, ABoxThatOpensOverTheEndOfItsEventIsShownFirst) {
    enterDuring(MYSTERY_BOXES);
    openTab(MYSTERY_BOXES);
    ResourceSummary gains;
    gains.lists = {{ORE, 5}};
    ixo.evt->post(RECHARGE_NOTIFY, {&gains, ixo.data->find<RechargeRow>(FIVE_BOXES)});
    // The event ends in the same moment as the box begins to open. The rewards must come up first,
    // and only then may the tab go.
    endAll();
    EXPECT_TRUE(until([] { return shows("ShowReward"); }));
    EXPECT_TRUE(until([] { return !shows("listNode"); }));
}

TEST_F(Offers, ABoxThatArrivesWhileAPageIsAskedForIsShownFirst) {
    enterDuring(MYSTERY_BOXES);
    openTab(MYSTERY_BOXES);
    ResourceSummary gains;
    gains.lists = {{ORE, 5}};
    // First the same page is asked for again, then another tab is chosen. The reply takes 1s, so
    // the box arrives while the page is awaited; the calendar may appear only in the second round,
    // once the rewards are closed.
    for (const bool leaves : {false, true}) {
        delay("activity.info", 1s);
        leaves ? tap(tab(CHECK_IN)) : ixo.evt->post(REFRESH_ACTIVITY);
        ixo.evt->post(RECHARGE_NOTIFY, {&gains, ixo.data->find<RechargeRow>(FIVE_BOXES)});
        EXPECT_TRUE(until([] { return shows("ShowReward"); })) << leaves;
        mend();
        wait(1s);
        back();
        wait(2s);
        EXPECT_EQ(shows("calendar"), leaves);
    }
}

TEST_F(Offers, ReelsThatSpinOverTheEndOfTheirEventStopFirst) {
    enterDuring(GOD_OF_WEALTH);
    holdDiamonds(88);
    openTab(GOD_OF_WEALTH);
    tap("play");
    // The prayer is paid and the reels are turning. Removing the page at once would lose the
    // display of the prize.
    endAll();
    EXPECT_TRUE(until([] { return shows("ShowReward"); }));
    EXPECT_TRUE(until([] { return !shows("play"); }));
}

TEST_F(Offers, ClosingTheFrameOverAnOpeningBoxFreesTheScreen) {
    enterDuring(MYSTERY_BOXES);
    openTab(MYSTERY_BOXES);
    ResourceSummary gains;
    gains.lists = {{ORE, 5}};
    ixo.evt->post(RECHARGE_NOTIFY, {&gains, ixo.data->find<RechargeRow>(FIVE_BOXES)});
    // Long enough for the opening to have begun and too short for the rewards. Taps are blocked by
    // "DataLoading" meanwhile, and closing the frame has to lift that, or the screen would stay
    // locked.
    wait(0.2s);
    EXPECT_TRUE(shows("DataLoading"));
    ixo.game->closeUI(ACTIVITY_FRAME);
    wait(0.5s);
    EXPECT_FALSE(shows("DataLoading") || shows("ShowReward"));
}

TEST_F(Offers, ASecondBoxOpensOverTheRewardsOfTheFirst) {
    enterDuring(MYSTERY_BOXES);
    openTab(MYSTERY_BOXES);
    ResourceSummary gains;
    gains.lists = {{ORE, 5}};
    const auto deliver = [&] {
        ixo.evt->post(RECHARGE_NOTIFY, {&gains, ixo.data->find<RechargeRow>(FIVE_BOXES)});
    };
    deliver();
    ASSERT_TRUE(until([] { return shows("ShowReward"); }));
    wait(1s);
    // Arrives while the first rewards are still on the screen and has to wait for them.
    deliver();
    back();
    // The display must be seen to go before it is awaited again; without this step the first
    // rewards would pass for those of the second box.
    EXPECT_TRUE(until([] { return !shows("ShowReward"); }));
    EXPECT_TRUE(until([] { return shows("ShowReward"); }));
    wait(1s);
    EXPECT_FALSE(shows("DataLoading"));
}

TEST_F(Offers, AGiftWhoseReplyIsLostIsSoldOutAfterTheReconnection) {
    enterDuring(VIP_GIFTS);
    holdDiamonds(30);
    openTab(VIP_GIFTS);
    const int64_t coins = player().zcoin;
    neverAnswer("activity.vipgift.buy");
    tap(card(0, "buyButton"));
    mend();
    cutLine();
    tap("btn_confirm");
    wait(3s);
    // The server sold the gift although its reply never came, so the coins arrive with the
    // reconnection and the gift must not be offered twice.
    EXPECT_EQ(player().zcoin, coins + 300'000);
    EXPECT_TRUE(card(0, "nonButton").visible());
}

TEST_F(Offers, EveryTabStandsWithoutConfigurationAndState) {
    enterOnDay(1);
    // Empty replies for the page data and for two tabs that ask for their own state. Every page
    // has to be built from defaults alone.
    server.answerWith(
        {{"activity.info",
          [](server::Role&, const pb::GetActivityReq&) { return pb::GetActivityResp(); }},
         {"odinshop.get", [](server::Role&) { return pb::ActEquipExchangeInfoResp(); }},
         {"activity.scorerank.get", [](server::Role&) { return pb::ActvyQiangJiFenGetResp(); }}});
    ixo.user->activity.info.reset();
    for (const ActivityConfRow& look : ixo.data->all<ActivityConfRow>()) {
        pb::ActivityList list;
        // The kind is the id without its last four digits: 222 gives 2229999, which still finds
        // its tab. The list holds this one activity, so each kind is opened alone.
        list.add_activity_list()->set_id(look.Kind * 10'000 + 9999);
        parseActivityList(list);
        openTab(look.Kind);
        EXPECT_FALSE(says("Nothing is on just now. Look in again soon.")) << look.Kind;
        picture(formatText("bare{1}", look.Kind));
        back();
    }
}

}  // namespace
