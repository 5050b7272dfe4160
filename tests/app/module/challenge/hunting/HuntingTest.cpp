/*
 * Follows the weekly hunt from the dial through fight, result and ladder, then its resets, sweeps
 * and shop, and last the boss figure that paces on the screen. Most tests put a level, a best
 * level and a number of fights on the server and compare what the screen says with what player and
 * server hold afterwards. Refusals, lost lines and skips of the clock are placed between two
 * steps, so the order of lines within a test matters.
 */
#include "app/components/figures/CharacterSkeleton.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/model/RoleData.h"
#include "app/model/challenge/HuntingData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/challenge/hunting/BossFigure.h"
#include "app/module/challenge/hunting/Hunts.h"
#include "app/module/common/goods/Price.h"
#include "proto/hunting.pb.h"

namespace game::hunting {
namespace {

using common::held;

class Hunt : public OnTheHunt<Play> {
protected:
    static int level() { return ixo.user->hunt.data.cur_level; }
    static bool isMarked(int level) {
        const View& cell = node<View>("cell_" + std::to_string(level));
        // The ladder's cells alternate: odd levels have their mark on the left, even ones on the
        // right.
        return cell.get(level % 2 ? "left.pass" : "right.pass").visible();
    }
    void awaitLadder() {
        // The loading curtain may still lie over a ladder that is already there, so both are
        // checked.
        ASSERT_TRUE(until([] { return shows("chan_num") && !shows("Loading"); }));
    }
    void confirm(const char* button) {
        tap(button);
        tap("btn_confirm");
        settle();
    }
};

TEST_F(Hunt, LeadsFromTheDialThroughAFightToItsRewardAndTheNextLevel) {
    enterWithTeam(50);
    openHub();
    visit(5, "Hunting");
    // Taken before the fight, as the rewards are checked as differences.
    const int64_t coins = player().zcoin, exp = ixo.user->leader.exp;
    tap("btn_fight");
    fightUntil("btn_to_step_2");
    EXPECT_EQ(text("lab_coin"), "50000");
    EXPECT_EQ(text("lab_exp"), "200");
    EXPECT_EQ(player().zcoin, coins + 50'000);
    EXPECT_EQ(ixo.user->leader.exp, exp + 200);
    EXPECT_EQ(held(PAW), 5);
    tap("btn_to_step_2");
    awaitLadder();
    EXPECT_TRUE(isMarked(1));
    EXPECT_FALSE(isMarked(2));
    EXPECT_EQ(text("txt_stage_info"), "Reward at level 2");
    EXPECT_EQ(text("chan_num"), "10/10");
    EXPECT_EQ(role().data().eden_hunt().cur_level(), 2);
    // The ladder has moved on to level 2 without asking for the hunt again.
    EXPECT_EQ(timesAsked("hunting.get"), 0);
}

TEST_F(Hunt, ALevelWonInTheFightIsCelebratedOnItsResult) {
    enterWithTeam(50);
    // Leaves her one point short of the next level, so the hunt's 200 points are sure to carry her
    // over it.
    give(ROLE_EXP_ID, getPlayerUpExp(*ixo.data, 50).NEXT_LEVEL - ixo.user->leader.exp - 1);
    open(HUNTING);
    tap("btn_fight");
    fightUntil("BattleLevelUp");
    EXPECT_TRUE(shows(HUNTING_RESULT));
    // A result goes on by itself after about five seconds. It has to wait while the celebration
    // lies over it, and only then lead to the ladder.
    wait(8s);
    tap("BattleLevelUp.btn_close");
    wait(3s);
    EXPECT_TRUE(shows(HUNTING_RESULT));
    awaitLadder();
}

TEST_F(Hunt, ALostLineDuringTheReplayBringsTheRewardOnce) {
    enterWithTeam(50);
    open(HUNTING);
    tap("btn_fight");
    tap("btn_start_battle");
    // The line is cut only once the replay runs, when the server has already decided the fight and
    // given the reward.
    ASSERT_TRUE(until([] { return shows("Battle") && !shows("Loading"); }));
    ixo.center->checkAutoConnect = true;
    cutLine();
    tap("ConnectAlert.btn_confirm");
    ASSERT_TRUE(until([] { return shows("btn_to_step_2"); }, 6000));
    EXPECT_EQ(text("lab_coin"), "50000");
    // Five paws are one reward; a second payment after reconnecting would make ten.
    EXPECT_EQ(held(PAW), 5);
}

TEST_F(Hunt, ADefeatUsesOneOfTheLevelsTenFights) {
    // Nine of the ten fights are used up, so this defeat takes the last one.
    openLadder(50, 50, 9);
    tap("btn_fight");
    fightUntil("BattleLose");
    tap("BattleLose.btn_close");
    awaitLadder();
    EXPECT_EQ(text("chan_num"), "0/10");
    tap("btn_fight");
    EXPECT_TRUE(tells("hunting.tried_often_enough"));
    back();

    skip(24h);
    open(HUNTING);
    settle();
    EXPECT_EQ(text("chan_num"), "10/10") << "though the day changed behind a closed screen";
}

TEST_F(Hunt, TheLastLevelStaysOnShowOnceAllArePassed) {
    // The current level is 51, one past the last, and the ladder still has to show level 50.
    openLadder(51, 50);
    EXPECT_TRUE(isMarked(50));
    EXPECT_FALSE(node("btn_fight").enabled());
    EXPECT_EQ(text("txt_stage_info"), "Reward at level 50");
}

TEST_F(Hunt, TheWeekEndsWithoutFightsAndBeginsOnTheFirstLevel) {
    openLadder(9, 9);
    EXPECT_TRUE(text("txt_count_down").starts_with("The week ends in 04d "));
    // This is a Sunday night. At 23:57:52 a fight still leads to the team; at 23:58:30 it is
    // refused.
    skipTo("2026-05-10 23:57:50");
    wait(2s);
    tap("btn_fight");
    EXPECT_TRUE(shows("Team"));
    back();
    skipTo("23:58:30");
    tap("btn_fight");
    EXPECT_TRUE(tells("hunting.closed_for_new_week"));
    // Enough for a reset, so the lack of diamonds can't be what keeps her on level 9.
    give(ITEM_DIAMOND_ID, 500);
    confirm("btn_reset");
    tap("Message.btn_confirm");
    EXPECT_EQ(level(), 9) << "the new week will do it for nothing";

    const int asked = timesAsked("hunting.get");
    refuse("hunting.get");
    skipTo("00:00:00");
    wait(9s);
    // Two requests within nine seconds: a refused one is tried again after a pause, which later
    // brings the new week without a tap.
    EXPECT_EQ(timesAsked("hunting.get"), asked + 2);
    mend();
    wait(7s);
    EXPECT_EQ(level(), 1);
    EXPECT_TRUE(text("txt_count_down").starts_with("The week ends in 06d 23h 59m"));
}

TEST_F(Hunt, AResetCostsDiamondsAndASweepPaysTheLevelsItSkips) {
    openLadder(7, 12);
    tap("btn_sweep");
    EXPECT_TRUE(tells("hunting.nothing_to_sweep"));
    // Brings her to exactly 499, one short of the price, so the client offers diamonds and sends
    // no reset.
    give(ITEM_DIAMOND_ID, 499 - player().diamond);
    confirm("btn_reset");
    EXPECT_TRUE(shows("DiamondAffirm"));
    EXPECT_EQ(timesAsked("hunting.reset"), 0);
    back();

    // Now she has 1000. The first reset takes 500; the second is refused on level 1 without cost.
    give(ITEM_DIAMOND_ID, 501);
    confirm("btn_reset");
    EXPECT_EQ(level(), 1);
    confirm("btn_reset");
    EXPECT_TRUE(says("There is nothing to reset."));
    tap("Message.btn_confirm");
    EXPECT_EQ(player().diamond, 500);
    // A used fight gives the server something to reset even on level 1, so the second reset takes
    // the last 500.
    role().data().mutable_eden_hunt()->set_today_cur_level_calngtms(1);
    confirm("btn_reset");
    EXPECT_EQ(player().diamond, 0);
    tap("btn_reset");
    EXPECT_TRUE(tells("hunting.no_resets_left"));

    tap("btn_sweep");
    // The sweep stops at level 7, although her best is 12.
    EXPECT_TRUE(says("Your best was level 12. Go straight on to level 7?"));
    tap("btn_confirm");
    EXPECT_EQ(level(), 7);
    // Levels 1 to 6 are skipped: four of them pay 5 paws and two pay 10, which makes 40.
    EXPECT_EQ(held(PAW), 4 * 5 + 2 * 10);
    EXPECT_EQ(held(GOLDEN_PAW), 1);
    EXPECT_TRUE(until([] { return shows("ShowReward"); }));
}

// ---- The shop

TEST_F(Hunt, TheScarcerCurrencyLimitsAPurchase) {
    constexpr int64_t FIRST_GOODS = 164010047;
    // A piece costs 1000 paws and 10 golden ones. The paws would do for three, the golden ones
    // only for two, so the most she can buy is 2.
    openShop(3500, 25);
    tap("cell_1.btn111");
    tap("btn_max");
    tap("btn_plus");
    EXPECT_EQ(text("amount"), "2");
    EXPECT_TRUE(says("2000"));
    // A refused purchase has to leave the dialog open with its amount, so that the next tap buys.
    refuse("hunting.shop.buy");
    tap("btn_buy");
    tap("Message.btn_confirm");
    mend();
    tap("btn_buy");
    EXPECT_EQ(held(FIRST_GOODS), 2);
    EXPECT_EQ(held(PAW), 1500);
    EXPECT_EQ(held(GOLDEN_PAW), 5);
    wait(3s);
    back();
    EXPECT_FALSE(shows(HUNTING_SHOP_CONFIRM));
    EXPECT_TRUE(says("1500"));
    // Five golden paws are left and ten are needed, though the paws would still do.
    tap("cell_1.btn111");
    EXPECT_TRUE(tells("common.too_few_items"));
}

TEST_F(Hunt, ALostLineLeavesTheShopUsable) {
    // The shop's first request hangs for good, so goods can only appear if the screen asks again
    // after reconnecting.
    neverAnswer("hunting.shop.get");
    enterAt(50);
    open(HUNTING_SHOP);
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    EXPECT_TRUE(until([] { return shows("cell_1"); }));
}

TEST_F(Hunt, UnknownGoodsAreLeftOutAndFreeOnesHaveALimit) {
    pb::EdenHuntShopGetResp shop;
    for (const int64_t id : {int64_t(12345), PAW}) {
        pb::EdenHuntShopGetResp::Goods& goods = *shop.add_shop();
        goods.mutable_item()->set_id(id);
        // The price names an item but no amount, which protobuf reads as 0. No currency limits the
        // purchase then, and the amount stops at 99.
        goods.add_cost_items()->set_id(PAW);
    }
    server.answerWith({{"hunting.shop.get", [shop](const server::Role&) { return shop; }}});
    openShop(1, 1);
    EXPECT_FALSE(shows("cell_2"));
    tap("cell_1.btn111");
    tap("btn_max");
    EXPECT_EQ(text("amount"), "99");
}

// ---- The result and the pacing boss

TEST_F(Hunt, TheResultGoesOnByItselfAndOnlyOnce) {
    enterAt(50);
    int continued = 0;
    openResult(20, [&] { ++continued; });
    ASSERT_TRUE(until([] { return shows("gains"); }));
    // 4.8 seconds are too short and 5.2 enough. The tap afterwards must not call onComplete again.
    wait(4.8s);
    EXPECT_EQ(continued, 0);
    wait(0.4s);
    EXPECT_EQ(continued, 1);
    tap("btn_to_step_2");
    EXPECT_EQ(continued, 1);
}

TEST_F(Hunt, ABossPacesBetweenTwoPlacesAndShowsOffAtEach) {
    enter();
    const auto boss = engine::make<Boos>();
    engine::director().scene()->add(boss);
    boss->loadBoos(CharacterSkeleton::STRANGER,
                   {.interval = 1, .acts = {BoosOptions::WIN}, .range = {50, 100}});
    const auto& figure = dynamic_cast<CharacterSkeleton&>(*boss->children().front());
    wait(1.5s);
    EXPECT_EQ(figure.animation(0), action::MOVE);
    // A negative scale means that it faces right, towards 100.
    EXPECT_LT(figure.scaleX(), 0);
    // Loading the same figure again in mid-walk has to keep the skeleton, to which the test holds
    // a reference, and its way to 100.
    boss->loadBoos(CharacterSkeleton::STRANGER);
    wait(0.7s);
    EXPECT_EQ(boss->position().x, 100);
    // The show runs on track 1, over the walk on track 0.
    EXPECT_EQ(figure.animation(1), action::WIN);
    wait(2.6s);
    EXPECT_EQ(boss->position().x, 50);
    EXPECT_GT(figure.scaleX(), 0);
    boss->remove();
}

}  // namespace
}  // namespace game::hunting
