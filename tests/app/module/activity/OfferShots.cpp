/*
 * Takes pictures of the activities that sell, exchange and rank, and of the windows they open.
 * Each shot first sets the day on which its activity runs, then gives the role what the state
 * needs, and opens the tab or window last, so that the page is built from the finished state. Some
 * windows are opened directly with options made by hand, without a purchase or draw before them.
 */
#include "app/config/activity/ActivityOffers.h"
#include "app/config/goods/ItemIds.h"
#include "app/module/activity/Offering.h"
#include "proto/rank.pb.h"
#include "shots/Shot.h"

namespace game::activity {

using namespace activity_kind;
using Offer = Offering<Shot>;

// For tabs that need no more than a day on which they run. The state names the picture, and the
// kind picks both the day and the tab.
#define OFFER_SHOT(state, kind)           \
    SHOT_F(Offer, ActivityFrame, state) { \
        enterDuring(kind);                \
        openTab(kind);                    \
    }
OFFER_SHOT(powerRank, POWER_RANK)
OFFER_SHOT(rechargeRank, RECHARGE_RANK)
OFFER_SHOT(contracts, CONTRACTS)
OFFER_SHOT(fund, FUND)
OFFER_SHOT(scoreRank, SCORE_RANK)
OFFER_SHOT(mascotShop, MASCOT_SHOP)
OFFER_SHOT(equipExchange, EQUIP_EXCHANGE)
OFFER_SHOT(cardExchange, CARD_EXCHANGE)
OFFER_SHOT(cashShop, CASH_SHOP)
OFFER_SHOT(limitedExchange, LIMITED_EXCHANGE)
OFFER_SHOT(mysteryBoxes, MYSTERY_BOXES)

SHOT_F(Offer, ActivityFrame, wealth) {
    enterDuring(GOD_OF_WEALTH);
    openTab(GOD_OF_WEALTH);
    tolerate("node");  // a reel shows one of its digits
}

SHOT_F(Offer, ActivityFrame, wealthSpinning) {
    enterDuring(GOD_OF_WEALTH);
    // A first prayer costs 88, so 100 diamonds pay for one. The picture is taken after 1.5s, while
    // the reels still turn.
    give(ITEM_DIAMOND_ID, 100);
    openTab(GOD_OF_WEALTH);
    tap("play");
    wait(1.5s);
    tolerate("node");
}

SHOT_F(Offer, ActivityFrame, nobodyRanked) {
    enterDuring(RECHARGE_RANK);
    // Set before the tab opens, since the page asks for its ranking then; an empty reply leaves
    // the list without rows.
    server.answerWith(
        {{"get.rank.list", [](server::Role&, const pb::RankReq&) { return pb::RankResp(); }}});
    openTab(RECHARGE_RANK);
}

SHOT_F(Offer, ActivityFrame, monthCard) {
    enterDuring(CONTRACTS);
    recharge(MONTH_CARD);
    // An activity made by hand that doubles the year card, so that one picture holds an active
    // month card and a doubled offer. It must be in the list before the tab opens.
    pb::Activity doubled;
    doubled.mutable_reward_config()->mutable_double_reward_conf()->add_double_types(
        Activity_DoubleRow::YEAR_CARD);
    ixo.user->activity.current.push_back(
        {.id = 2220001, .message = std::make_shared<pb::Activity>(doubled)});
    openTab(CONTRACTS);
}

SHOT_F(Offer, ActivityFrame, fundJoined) {
    enterDuring(FUND);
    // The fund asks for VIP 3 and costs 888 diamonds; with less of either, the tap on the buy
    // button would not join it.
    becomeVip(3);
    give(ITEM_DIAMOND_ID, 888);
    openTab(FUND);
    tap("buyButton");
    claim(item("centerNode", 0).get("get"));
}

SHOT_F(Offer, ActivityFrame, vipGifts) {
    enterDuring(VIP_GIFTS);
    becomeVip(5);
    give(ITEM_DIAMOND_ID, 2000);
    openTab(VIP_GIFTS);
    claim(item("centerNode", 4).get("buyButton"));
    // Called only because it scrolls the list: the picture then has the bought gift and later ones
    // in view.
    item("centerNode", 6);
}

SHOT_F(Offer, ActivityFrame, threeFeatured) {
    enterOnDay(36);
    openTab(SCORE_RANK);
}

SHOT_F(Offer, ActivityFrame, festivalShop) {
    enterOnDay(23);
    give(167100017, 12'345);
    openTab(MASCOT_SHOP);
}

SHOT_F(Offer, ActivityFrame, equipChosen) {
    enterDuring(EQUIP_EXCHANGE);
    give(RED_PIECE);
    give(ESSENCE, 4);
    openTab(EQUIP_EXCHANGE);
    tap("icon_src");
    tap("EquipSelector.cell_1");
}

SHOT_F(Offer, ActivityFrame, twoAffordable) {
    enterDuring(LIMITED_EXCHANGE);
    give(ORE, 20);
    give(ITEM_DIAMOND_ID, 2000);
    openTab(LIMITED_EXCHANGE);
    tap("max");
}

SHOT_F(Offer, ActivityFrame, boxOpening) {
    enterOnDay(57);
    becomeVip(15);  // no new level covers the box
    openTab(MYSTERY_BOXES);
    // Delivered straight from the server, without a tap on a buy button, and not waited for, so
    // that the box is caught while it opens.
    server.attempt([&] { server::deliverRecharge(role(), FIVE_BOXES); });
    tolerate("ActivityFrame");
}

SHOT_F(Offer, EquipSelector, pieces) {
    enterDuring(EQUIP_EXCHANGE);
    give(RED_PIECE, 7);
    open(EQUIP_SELECTOR);
}

SHOT_F(Offer, EquipSelector, empty) {
    enterDuring(EQUIP_EXCHANGE);
    open(EQUIP_SELECTOR);
}

SHOT_F(Offer, ActivityCardEx, card) {
    enterDuring(CARD_EXCHANGE);
    open(ACTIVITY_CARD_EX, {GOLD_CARD});
}

SHOT_F(Offer, ActivityLimitExPop, three) {
    enterDuring(LIMITED_EXCHANGE);
    open(ACTIVITY_LIMIT_EX_POP, {{HAMMER, 3}});
}

SHOT_F(Offer, ActivityCashShop, box) {
    enterDuring(CASH_SHOP);
    openTab(CASH_SHOP);
    tap(item("n_tab", 2).get("b_icon"));
}

SHOT_F(Offer, ActivityScoreRankResult, ten) {
    enterDuring(SCORE_RANK);
    // The result is made up here and no draw is asked for. Ten equal slabs are laid out, then the
    // third is replaced by a new pet, whose large picture watchTheSlabs has to close before the
    // controls appear.
    ScoreResultOptions ten{.single = false, .costData = {ITEM_DIAMOND_ID, 1980}, .addScore = 100};
    ten.showList.assign(10, {{ORE, 3}});
    ten.showList[2] = {{NEW_PET, 1}, SummonExtra::Summon_EXTRA_PET};
    ten.syncReuslt.gets.items.push_back({.id = COUPON, .num = 100});
    open(ACTIVITY_SCORE_RANK_RESULT, ten);
    watchTheSlabs();
}

SHOT_F(Offer, ActivityScoreRankReward, tiers) {
    enterDuring(SCORE_RANK);
    // Three single draws earn the score for the first tier. They come before the tab is opened
    // because they end in a new login.
    summonOnTheServer(ScoreDraw::ONE, 3);
    openTab(SCORE_RANK);
    tap("btn_score_reward");
    claim(item("ActivityScoreRankReward.list", 0).get("btn_get"));
}

SHOT_F(Offer, ActivityScoreRankLastRank, ranked) {
    enterDuring(SCORE_RANK);
    summonOnTheServer(ScoreDraw::TEN);
    // The draws must fall within the run of the event; the week is skipped only afterwards, so
    // that the ranking asked for is that of a run gone by.
    skip(7 * 24h);
    open(ACTIVITY_SCORE_RANK_LAST_RANK);
    settle();
}

SHOT_F(Offer, ActivityScoreRankLastRank, empty) {
    enterOnDay(1);
    // The window has to stand without a reply too, as the refusal leaves it nothing to list.
    refuse("activity.scorerank.getlast");
    open(ACTIVITY_SCORE_RANK_LAST_RANK);
    settle();
}

}  // namespace game::activity
