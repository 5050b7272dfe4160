/*
 * Buys packs in the store and checks prices, bonuses and diamonds on both sides. A tap pays
 * through the channel, the client then reports the product with "inner.recharge", and the server's
 * credit changes diamonds, VIP score and the texts of the open store. On certain days of the
 * server's life an activity multiplies purchases and puts other products behind the same places.
 * Refused, delayed and lost replies check that a payment is credited once and not shown before.
 */
#include "app/config/store/Recharge.h"
#include "app/model/store/RechargeData.h"
#include "app/module/store/vip/Patron.h"
#include "app/module/store/vip/Shelf.h"
#include "proto/money.pb.h"
#include "server/game/activity/ActivityStates.h"

namespace game::vip {
namespace {

class Store : public Patron<Play> {
protected:
    static std::string cell(int place, const std::string& part) {
        return "priceNode_" + std::to_string(place) + "." + part;
    }
    int64_t lastProduct() const { return lastAsked<pb::RechargeReq>("inner.recharge").product(); }
};

TEST_F(Store, TheFirstPurchaseOfAPackHasTheLargeBonusAndRaisesTheLevel) {
    enterWithScore(0);
    const int64_t before = player().diamond;
    open(VIP_PAY);
    EXPECT_EQ(text(cell(1, "priceText")), "35 credits");
    EXPECT_EQ(text(cell(1, "getText")), "70 diamonds");
    EXPECT_EQ(text(cell(1, "giftText")), "+70 for free");
    EXPECT_EQ(text(cell(9, "priceText")), "3300 credits");
    EXPECT_FALSE(shows("doubleItem") || shows("act_1_Panel") || shows("act_2_Panel"));
    EXPECT_TRUE(says("60 more points"));

    buy(1);
    // The first purchase gives 70 + 70 = 140. The 70 bought diamonds count as points: they pass
    // the 60 of level 1 and leave 300 - 70 = 230 to level 2.
    EXPECT_EQ(player().diamond, before + 140);
    EXPECT_EQ(text("vipText"), "Matchstick");
    EXPECT_EQ(player().orun.next_orun, 30'000) << "bought coins are more now";
    EXPECT_TRUE(says("230 more points"));
    EXPECT_EQ(text(cell(1, "giftText")), "+10 for free");

    // Entering anew shows that the used-up large bonus is remembered. From here each purchase adds
    // 70 + 10 = 80, which makes 220 and then 300.
    enterAgain();
    open(VIP_PAY);
    buy(1);
    EXPECT_EQ(lastProduct(), PRICE_35);
    EXPECT_EQ(player().diamond, before + 220);
    recharge(67020001);  // an order for the first pack that a channel delivers late
    EXPECT_EQ(player().diamond, before + 300);
}

TEST_F(Store, TheHighestLevelLacksNothing) {
    enterWithScore(300'000);
    open(VIP_PAY);
    EXPECT_FALSE(shows("payNode"));
    tap("vipButton");
    EXPECT_TRUE(shows(VIP_INFO));
}

TEST_F(Store, OneMultipliedPurchaseIsSharedByAllPacks) {
    enterOnDay(ONE_FOR_ALL_PACKS);
    const int64_t before = player().diamond;
    open(VIP_PAY);
    settle();
    EXPECT_EQ(text("act_numText"), "Left: 1/1");
    EXPECT_THAT(text("act_1_Panel.act_timeText"), testing::MatchesRegex("<06d ..h ..m ..s>"));
    EXPECT_EQ(text(cell(6, "doubleText")), "×2");
    // While the offer stands, fewer packs are on the shelf; place 9 is back as soon as the shared
    // purchase is used.
    EXPECT_FALSE(shows("numText") || shows("priceNode_7"));

    buy(2);
    EXPECT_EQ(lastProduct(), 67030003);
    // The pack's 138 diamonds are doubled to 276.
    EXPECT_EQ(player().diamond, before + 2 * 138);
    EXPECT_EQ(text("act_numText"), "Left: 0/1");
    EXPECT_FALSE(shows("doubleItem"));
    EXPECT_TRUE(shows("priceNode_9"));
}

TEST_F(Store, APackWhoseMultipliedPurchaseIsUsedGivesWayToThePlainOne) {
    enterOnDay(ONE_FOR_EACH_PACK);
    Activity other = *multiplyingActivity();
    other.id = 2300001;
    // A second activity of the same making, differing only in its id, now stands first in the
    // list. The offer must still be found behind it.
    ixo.user->activity.current.insert(ixo.user->activity.current.begin(), other);
    open(VIP_PAY);
    settle();
    EXPECT_TRUE(shows("act_2_Panel") && !shows("act_1_Panel"));
    EXPECT_EQ(text(cell(1, "numText")), "Left: 1/1");

    buy(1);
    EXPECT_EQ(lastProduct(), 67020003);
    EXPECT_FALSE(shows(cell(1, "doubleItem")));
    EXPECT_TRUE(shows(cell(2, "doubleItem")));
    // The place is the same, but its own multiplied purchase is spent, so the tap now buys the
    // plain product.
    buy(1);
    EXPECT_EQ(lastProduct(), 67020001);
}

TEST_F(Store, AnOfferWhoseStateIsRefusedComesWithTheNextNotice) {
    enterOnDay(ONE_FOR_EACH_PACK);
    refuse("activity.info");
    open(VIP_PAY);
    tap("Message.btn_confirm");
    EXPECT_FALSE(shows("priceNode_1"));
    // The server tells the state unasked, and the store that is still open must fill its empty
    // shelf from that.
    server.attempt([this] { server::tellActivityState(role(), {}); });
    wait(0.5s);
    EXPECT_TRUE(shows("priceNode_1.doubleItem") && shows("act_2_Panel"));
}

TEST_F(Store, APurchaseShowsOnlyWhenItIsCreditedThoughTheStoreHasClosed) {
    enterWithScore(0);
    const int64_t before = player().diamond;
    open(VIP_PAY);
    refuse("inner.recharge");
    tap(cell(1, "priceButton"));
    wait(3.5s);
    tap("Message.btn_confirm");
    EXPECT_EQ(text(cell(1, "giftText")), "+70 for free");
    EXPECT_EQ(player().diamond, before);

    mend();
    delay("inner.recharge", 6s);
    tap(cell(1, "priceButton"));
    wait(3.5s);
    // Pays for the same pack while the first report is still under way. The two requests counted
    // below are the refused and the delayed one, so this payment sends none.
    ixo.center->payments.pay(67020001);
    ixo.game->closeUI(VIP_PAY);
    // Together with the 3.5 seconds above this outlasts the delay of 6, so the credit arrives
    // after the store has closed.
    wait(4s);
    EXPECT_EQ(timesAsked("inner.recharge"), 2);
    EXPECT_EQ(player().diamond, before + 140);
}

TEST_F(Store, APurchaseWhoseReplyIsLostIsCreditedOnce) {
    // 100 + 70 points stay below the 300 of level 2, so no level-up pop-up gets in the way.
    enterWithScore(100);
    const int64_t before = player().diamond;
    open(VIP_PAY);
    neverAnswer("inner.recharge");
    tap(cell(1, "priceButton"));
    wait(11s);
    mend();
    tap("ConnectAlert.btn_confirm");
    wait(2s);
    // The client reports the purchase again after connecting, and the server must recognise it:
    // two requests, one credit of 140.
    EXPECT_EQ(timesAsked("inner.recharge"), 2);
    EXPECT_EQ(role().data().wealth().diamond(), before + 140);
    EXPECT_EQ(player().diamond, before + 140);
    EXPECT_EQ(ixo.user->recharge.getRechargeTimes(), 1);
    EXPECT_EQ(text(cell(1, "giftText")), "+10 for free");
}

}  // namespace
}  // namespace game::vip
