/*
 * Plays the activity shops from the screen down to the test server: token purchases, red pieces
 * for gold ones, cards and hammers. A test enters while one kind of activity is on, gives the
 * player materials, opens the tab and taps, then checks texts, dots, the bag or the number of
 * requests. Several amounts are one short or exactly right, which pins the prices.
 */
#include "app/model/RoleData.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/module/activity/Offering.h"
#include "app/module/common/goods/Price.h"

using namespace game;
using namespace game::activity_kind;
using activity::ACTIVITY_FRAME;
using common::held;

namespace {

constexpr int64_t TICKET = 164010069, FINE_TICKET = 165010070, CARD_INK = 167100050,
                  CARD_DUST = 167100049;

class Exchanges : public Offering<Play> {
protected:
    /// Whether a tap brings up this toast.
    static bool toasts(const Target& button, const std::string& words) {
        tap(button);
        // Reads the toast before waiting; the wait is there so that this toast can't satisfy the
        // next check.
        const bool said = says(words);
        wait(4s);
        return said;
    }
    static void choose(const char* slot) {
        tap("icon_src");
        tap(std::string("EquipSelector.") + slot);
    }
};

TEST_F(Exchanges, TheMascotSellsForTokensUpToEachLimit) {
    enterDuring(MASCOT_SHOP);
    give(TICKET, 120);
    give(FINE_TICKET, 39);
    openTab(MASCOT_SHOP);
    EXPECT_TRUE(toasts(item("list", 0).get("btn_ex"), "Not enough materials."));
    // One purchase takes 40 of each token: 39 was one short, and 120 of each pay for exactly
    // three.
    give(FINE_TICKET, 81);
    for (int bought = 0; bought < 3; ++bought) claim(item("list", 0).get("btn_ex"));
    EXPECT_EQ(held(TICKET) + held(FINE_TICKET), 0);
    EXPECT_EQ(item("list", 0).get("hint_num").describe(), "0");
    EXPECT_FALSE(item("list", 0).get("btn_ex").enabled());
    EXPECT_EQ(timesAsked("activity.exchange"), 3);
}

TEST_F(Exchanges, TheMascotRefusesAfterTheEndAndCountsNoRecordAsNoPurchase) {
    enterDuring(MASCOT_SHOP);
    server.answerWith({{"activity.info", [](server::Role&, const pb::GetActivityReq&) {
                            return pb::GetActivityResp();
                        }}});
    // With the record cleared and an empty answer from the server, the full limit of 3 shows.
    editActivity().clear_duishop();
    // The end is set to the present second, which already counts as over.
    for (Activity& each : ixo.user->activity.current) each.endtime = ixo.time->nowtime();
    openTab(MASCOT_SHOP);
    EXPECT_EQ(item("list", 0).get("hint_num").describe(), "3");
    EXPECT_TRUE(toasts(item("list", 0).get("btn_ex"), "This event is over."));
}

TEST_F(Exchanges, ARedPieceTurnsToGoldAndItsCardComesFree) {
    enterDuring(EQUIP_EXCHANGE);
    enterAgain([](server::Role& role) {
        pb::Card card = server::withId<pb::Card>(GOLD_CARD);
        card.set_guid(7007);
        card.set_used(1);
        pb::Equip piece = server::withId<pb::Equip>(RED_PIECE);
        // The card sits in the piece, marked as used, so the exchange has to give it back as an
        // unused one.
        piece.mutable_data()->add_card_uids(card.guid());
        server::Trade trade(role);
        trade.give(card);
        trade.give(piece);
        trade.give(GOLD_PIECE);
    });
    openTab(EQUIP_EXCHANGE);
    choose("cell_2");  // empty, since gold isn't listed
    EXPECT_FALSE(node("btn_ok").enabled());
    choose("cell_1");
    tap("btn_ok");
    // Diamonds are checked first: with none DiamondAffirm opens, and with 3000 it's the missing
    // essence that stops the exchange.
    EXPECT_TRUE(shows("DiamondAffirm"));
    back();
    holdDiamonds(3000);
    EXPECT_TRUE(toasts("btn_ok", "You don't have enough for that."));
    give(ESSENCE, 4);

    tap("btn_ok");
    tap(saying("No"));
    EXPECT_EQ(timesAsked("odinshop.exchange"), 0);
    tap("btn_ok");
    claim(saying("Yes"));
    EXPECT_EQ(ixo.user->equips.getEquipNum(RED_PIECE), 0);
    // One from the setup and one from the exchange.
    EXPECT_EQ(ixo.user->equips.getEquipNum(GOLD_PIECE), 2);
    EXPECT_EQ(ixo.user->cards.getUnusedCardsOfType(GOLD_CARD).size(), 1u);
    EXPECT_EQ(player().diamond + held(ESSENCE), 0);
    EXPECT_EQ(text("lasttimes"), "Exchanges left: 2");
    EXPECT_TRUE(shows("hint_select_equip"));
}

TEST_F(Exchanges, EachVisitBeginsWithoutAPieceAndAsksForTheCountUntilItIsKnown) {
    enterDuring(EQUIP_EXCHANGE);
    give(RED_PIECE);
    refuse("odinshop.get");
    openTab(EQUIP_EXCHANGE);
    tap(saying("All right"));
    choose("cell_1");
    // The refused request leaves the count unknown, and that is treated as none left.
    EXPECT_TRUE(toasts("btn_ok", "No exchanges are left."));
    mend();
    for (int visit = 0; visit < 2; ++visit) {
        tap(tab(TASKS));
        tap(tab(EQUIP_EXCHANGE));
    }
    EXPECT_TRUE(shows("hint_select_equip"));
    EXPECT_EQ(text("lasttimes"), "Exchanges left: 3");
    // One refused and one answered; once the count is known, the second visit doesn't ask again.
    EXPECT_EQ(timesAsked("odinshop.get"), 2);
}

TEST_F(Exchanges, ACardCanBeHadWhileItsPriceIsHeld) {
    enterDuring(CARD_EXCHANGE);
    holdDiamonds(1500);
    give(CARD_INK, 3);
    give(CARD_DUST, 2);
    openTab(CARD_EXCHANGE);
    EXPECT_TRUE(says("1.5K/980"));
    EXPECT_FALSE(node("b_ex").enabled());
    tap("b_go");
    EXPECT_TRUE(shows("meltcard"));
    // The third dust completes the price, and the dot appears; at 979 diamonds, one below 980, it
    // goes.
    give(CARD_DUST, 1);
    back();
    EXPECT_EQ(dots(CARD_EXCHANGE), 1);
    holdDiamonds(979);
    EXPECT_EQ(dots(CARD_EXCHANGE), 0);
    holdDiamonds(1500);

    tap("n_tab.cell_2");
    tap("b_ex");
    // After a refusal the price is still there, so the same button works once the server answers
    // again.
    refuse("odincard.exchange");
    tap("b_ok");
    tap(saying("All right"));
    mend();
    tap("b_ok");
    wait(1s);
    EXPECT_EQ(node<Controller>("SummonShowCard2").arguments(summon::SUMMON_SHOW_CARD2).id,
              180010002);
    tap("centerPanel.btn");
    EXPECT_EQ(ixo.user->cards.getUnusedCardsOfType(180010002).size(), 1u);
    EXPECT_FALSE(shows("ActivityCardEx"));
    EXPECT_EQ(text("t_remain"), "Left: 21");
    EXPECT_EQ(dots(CARD_EXCHANGE), 0);
}

TEST_F(Exchanges, AReplyWithoutACountLeavesNoCardsToGet) {
    enterDuring(CARD_EXCHANGE);
    server.answerWith({{"odincard.exchange", [](server::Role&, const pb::ActCardExchangeReq&) {
                            return pb::ActCardExchangeResp();
                        }}});
    // Far more than one price, so it's the count, which the empty reply leaves at zero, that stops
    // the second try.
    for (const int64_t id : {ITEM_DIAMOND_ID, CARD_INK, CARD_DUST}) give(id, 980);
    openTab(CARD_EXCHANGE);
    tap("b_ex");
    tap("b_ok");
    back();
    EXPECT_TRUE(toasts("b_ex", "No exchanges are left."));
}

TEST_F(Exchanges, TheAmountOfHammersStaysWithinMaterialsAndLimit) {
    enterDuring(LIMITED_EXCHANGE);
    openTab(LIMITED_EXCHANGE);
    tap("min");
    EXPECT_TRUE(toasts("exchange", "There is nothing to exchange."));
    give(ORE, 100);
    holdDiamonds(1000);
    // A hammer costs 800 diamonds, so 1000 pay for one.
    tap("max");
    EXPECT_EQ(text("cur"), "1");
    holdDiamonds(20'000);
    tap("max");
    // From the limit of 10 down to 9, which need 9 * 6 = 54 ore; with 50 held the exchange is
    // refused.
    tap("sub");
    EXPECT_EQ(text("left"), "100/54");
    give(ORE, -50);
    EXPECT_TRUE(toasts("exchange", "You don't have enough for that."));
    give(ORE, 50);

    tap("exchange");
    claim("b_ok");
    EXPECT_EQ(held(HAMMER), 9);
    EXPECT_EQ(player().diamond, 20'000 - 9 * 800);
    EXPECT_EQ(text("times"), "Left: 1");
    EXPECT_EQ(text("cur"), "1");
}

TEST_F(Exchanges, AnExchangeThatIsAnsweredAfterClosingStillCounts) {
    enterDuring(LIMITED_EXCHANGE);
    give(ORE, 6);
    holdDiamonds(800);
    openTab(LIMITED_EXCHANGE);
    delay("activity.limitex", 2s);
    tap("exchange");
    tap("b_ok");
    // Both windows close before the answer, which comes after 2 seconds; the 3 seconds of waiting
    // go past it.
    ixo.game->closeUI(activity::ACTIVITY_LIMIT_EX_POP);
    ixo.game->closeUI(ACTIVITY_FRAME);
    wait(3s);
    EXPECT_EQ(held(HAMMER), 1);
    EXPECT_EQ(ixo.user->activity.state().time_limit_exchg().count(), 1);
}

}  // namespace
