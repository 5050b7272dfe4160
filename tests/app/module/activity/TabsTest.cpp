/*
 * Follows the tabs of the activity frame through their whole course: progress made by recharges,
 * deeds or new days, the dots that count waiting rewards, the claim and the state afterwards.
 * Progress is made on the server or through a purchase, and the client must then show it in the
 * dots and rows. Rows move when their reward is claimed in some tabs and stay in others, so an
 * index means whatever stands there at that moment. Refused requests, ended activities and replies
 * without any state are tried as well.
 */
#include "app/config/activity/ActivityRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/model/RoleData.h"
#include "app/module/activity/Festive.h"
#include "app/module/activity/Goals.h"
#include "app/services/heroes/QualityManager.h"
#include "engine/text/Label.h"
#include "engine/ui/ScrollView.h"
#include "net/Nets.h"
#include "proto/activity_claims.pb.h"
#include "proto/fights.pb.h"
#include "server/game/Answers.h"
#include "server/game/battle/Fights.h"
#include "tests/app/StandIn.h"

using namespace game;
using namespace game::activity_kind;
using server::Deed;

namespace {

class ActivityTabs : public Festive<Play> {
protected:
    static engine::Node& card(int index, const char* part) {
        return item("centerNode", index).get(part);
    }
    static engine::Node& row(int index, const char* part) { return item("n_tv", index).get(part); }
    static std::string words(engine::Node& label) {
        // The cast to a reference throws if the node is no label, so a wrong part name ends the
        // test instead of giving an empty text.
        return dynamic_cast<engine::Label&>(label).text();
    }
};

TEST_F(ActivityTabs, RechargesAddUpAndEachTierTakesItsDotAlong) {
    enterOnDay(2);
    openTab(ALL_PAY);
    EXPECT_FALSE(card(0, "getButton").enabled());
    recharge(PRICE_279);
    // One recharge reaches two tiers at once, and each has its own dot. The sum shown is not cut
    // off at the tier's goal: 558 of 100.
    EXPECT_EQ(dots(ALL_PAY), 2);
    EXPECT_EQ(words(card(0, "curText")), "558/100");

    refuse("activity.get.payreward");
    tap(card(0, "getButton"));
    EXPECT_TRUE(says("Not now."));
    tap(saying("All right"));
    // A refused claim must leave the reward waiting, so both dots stay.
    EXPECT_EQ(dots(ALL_PAY), 2);
    mend();

    const int64_t coins = player().zcoin;
    claim(card(0, "getButton"));
    EXPECT_EQ(player().zcoin, coins + 100'000);
    EXPECT_TRUE(card(0, "gotButton").visible());
    EXPECT_EQ(dots(ALL_PAY), 1);
    claim(card(1, "getButton"));
    EXPECT_EQ(dots(ALL_PAY), 0);
    // Entering again loads the state from the server, which shows that the claims were kept there
    // and not just on the screen.
    enterAgain();
    EXPECT_EQ(dots(ALL_PAY), 0);
}

TEST_F(ActivityTabs, TodaysRechargesBeginAnewAtMidnight) {
    enterOnDay(1);
    recharge(PRICE_35);
    openTab(DAILY_PAY);
    claim(card(0, "getButton"));
    EXPECT_TRUE(card(0, "gotButton").visible());
    skipTo("00:01");
    // Leaves the client some seconds after midnight to take up the new day.
    wait(7s);
    EXPECT_EQ(words(card(0, "curText")), "0/60");
    EXPECT_FALSE(card(0, "gotButton").visible());
}

TEST_F(ActivityTabs, AnActivityThatBeginsAnewAtItsEndCountsDownToo) {
    enterOnDay(2);
    for (const auto& [kind, left] : {std::pair{ALL_PAY, "Ends in 06d "},
                                     {DAILY_PAY, "Ends in 26d "},
                                     {POWER_GOALS, "Ends in 362d "}}) {
        openTab(kind);
        EXPECT_THAT(text("tipText"), testing::StartsWith(left));
        back();
    }
}

TEST_F(ActivityTabs, ASingleRechargePaysOnceForEachPurchase) {
    enterOnDay(1);
    recharge(PRICE_35);
    recharge(PRICE_35);
    openTab(ONE_PAY);
    // Two equal purchases earn the same reward twice, so the card is marked as done only after the
    // second claim. They are not added up, hence the next tier stays shut.
    claim(card(0, "getButton"));
    claim(card(0, "getButton"));
    EXPECT_TRUE(card(0, "gotButton").visible());
    EXPECT_FALSE(card(1, "getButton").enabled());
}

TEST_F(ActivityTabs, EachStripOfGoalsLightsIsClaimedAndGoesOut) {
    enterOnDay(8, 15);
    give(ITEM_DIAMOND_ID, 1600);
    // Being given diamonds is not spending them; the dots come with the deed in the next line.
    EXPECT_EQ(dots(SPENDING_GOALS), 0);
    does({Deed::SPENT, ITEM_DIAMOND_ID, 1600});
    EXPECT_EQ(dots(SPENDING_GOALS), 2);
    EXPECT_EQ(dots(LEVEL_GOALS), 2);
    EXPECT_EQ(dots(LOGIN_GOALS), 1);
    EXPECT_GT(dots(POWER_GOALS), 0);

    for (const int kind : {SPENDING_GOALS, LEVEL_GOALS, LOGIN_GOALS, POWER_GOALS}) {
        SCOPED_TRACE(kind);
        openTab(kind);
        const int reached = dots(kind);
        // Claimed cards keep their place here, so the tiers can be claimed by a rising index, and
        // the card numbered with the old count of dots is the first one not yet reached.
        for (int tier = 0; tier < reached; ++tier) claim(card(tier, "getButton"));
        EXPECT_EQ(dots(kind), 0);
        EXPECT_TRUE(card(reached, "notText").visible());
        back();
    }
    skip(24h);
    settle();
    EXPECT_EQ(dots(LOGIN_GOALS), 1);
}

TEST_F(ActivityTabs, AStripOpensAtItsFirstWaitingReward) {
    enterOnDay(1, 30);
    openTab(LEVEL_GOALS);
    for (int tier = 0; tier < 4; ++tier) claim(card(tier, "getButton"));
    back();
    openTab(LEVEL_GOALS);
    // Reopened, the strip has moved past the claimed tiers, so the next goal is in view and the
    // early ones are not.
    EXPECT_TRUE(says("Reach level 40"));
    EXPECT_FALSE(says("Reach level 20"));
}

TEST_F(ActivityTabs, TheSerialChargeCountsDaysWithEnoughRecharged) {
    enterOnDay(78);  // four days of 150 diamonds
    openTab(SERIAL_CHARGE);
    recharge(PRICE_35);
    // A recharge below the day's 150 does not count as a day; the next one lifts the sum above it.
    EXPECT_EQ(dots(SERIAL_CHARGE), 0);
    recharge(PRICE_179);
    EXPECT_EQ(dots(SERIAL_CHARGE), 1);
    EXPECT_EQ(text("done"), "Days done: 1");
    claim(item("list", 0).get("b_get"));
    EXPECT_EQ(dots(SERIAL_CHARGE), 0);
    EXPECT_EQ(words(item("list", 0).get("t_name")), "Recharge 150 on day 1")
        << "until the next show";
    back();

    // Each recharge falls on its own day. With the first day they make four, which opens the grand
    // reward.
    for (int day = 2; day <= 4; ++day) {
        skip(24h);
        recharge(PRICE_179);
    }
    openTab(SERIAL_CHARGE);
    EXPECT_EQ(words(item("list", 0).get("t_name")), "Recharge 150 on day 2");
    EXPECT_EQ(text("done"), "Days done: 4");
    claim("grandButton");
    EXPECT_FALSE(node("grandButton").enabled());
}

TEST_F(ActivityTabs, AfterTheEndTheSerialChargeAndTheCarnivalSendNoClaim) {
    enterOnDay(22);
    recharge(PRICE_35);
    // The end is moved in the client's copy only. The client itself has to stop the claim, which
    // the count of 0 requests at the end proves.
    for (Activity& activity : ixo.user->activity.current) activity.endtime = ixo.time->nowtime();
    for (const auto& [kind, list] : {std::pair{SERIAL_CHARGE, "list"}, {CARNIVAL, "n_tv"}}) {
        openTab(kind);
        tap(item(list, 0).get("b_get"));
        EXPECT_TRUE(says("This event is over."));
        back();
    }
    EXPECT_EQ(timesAsked("activity.target.reward") + timesAsked("activity.carnival.reward"), 0);
}

TEST_F(ActivityTabs, TasksFollowTheirDeedsAndAClaimedOneGoesLast) {
    enterOnDay(15);
    openTab(TASKS);
    does({.kind = Deed::ARENA_FIGHT, .value = 900});
    EXPECT_EQ(dots(TASKS), 1);
    claim(row(0, "b_get"));
    EXPECT_EQ(dots(TASKS), 0);
    // The claimed task has left the top, so row 0 now holds the task for two fights, for which the
    // one fight done counts as 1/2.
    EXPECT_EQ(words(row(0, "t_name")), "Fights on the ladder: 2");
    EXPECT_EQ(words(row(0, "t_target")), "1/2");
    EXPECT_EQ(words(row(5, "t_name")), "Fights on the ladder: 1");
}

TEST_F(ActivityTabs, TheCarnivalOpensADayAtATimeAndCountsItsClaims) {
    enterOnDay(1, 15);
    openTab(CARNIVAL);
    EXPECT_EQ(text("t_cur"), "Day 1");
    EXPECT_TRUE(node("day_btn_1").get("dot").visible());
    const int waiting = dots(CARNIVAL);
    claim(row(0, "b_get"));
    // The first claim moves its row away from the top, so the same index now means the next
    // waiting task.
    claim(row(0, "b_get"));
    EXPECT_EQ(dots(CARNIVAL), waiting - 2);
    EXPECT_EQ(ixo.user->activity.getPointListInner(CARNIVAL, 1), 0);
    EXPECT_EQ(words(row(0, "t_name")), "Reach leader level 25");
    tap("b_all");
    // The whole carnival counts claims and not finished tasks: two rewards were taken, so two of
    // ten.
    EXPECT_EQ(words(row(0, "t_target")), "2/10");

    // Done on the first day for a task of the fourth. It must not be claimable yet, but the deed
    // has to be remembered and wait there on day 7.
    does({.kind = Deed::ARENA_FIGHT, .value = 900});
    tap("day_btn_4");
    EXPECT_EQ(words(row(0, "t_live")), "From day 4");
    EXPECT_FALSE(row(0, "b_get").visible());
    back();

    skip(6 * 24h);
    enterAgain();
    openTab(CARNIVAL);
    EXPECT_EQ(text("t_cur"), "Day 7");
    EXPECT_FALSE(node("day_btn_5").enabled());
    EXPECT_TRUE(node("day_btn_4").get("dot").visible());
    tap("day_btn_4");
    claim(row(0, "b_get"));
    EXPECT_FALSE(node("day_btn_4").get("dot").visible());
}

TEST_F(ActivityTabs, TheFestivalAnswersAnUnfinishedTaskWithAToast) {
    enterOnDay(29, 50);
    openTab(FESTIVAL_CARNIVAL);
    EXPECT_EQ(dots(FESTIVAL_CARNIVAL), 1);
    claim(row(0, "b_get"));
    EXPECT_EQ(dots(FESTIVAL_CARNIVAL), 0);
    // Row 0 is now an unfinished task. The tap must be answered by the toast alone, so the count
    // of requests stays at 1.
    tap(row(0, "b_get"));
    EXPECT_TRUE(says("Not finished yet."));
    EXPECT_EQ(timesAsked("activity.carnivalspe.reward"), 1);
    EXPECT_TRUE(row(6, "i_got").visible());
}

TEST_F(ActivityTabs, ACarnivalsTasksAreWordedByTheirTab) {
    enter();
    // Where a task has two parameters, the quality or the stars come first and the number of
    // companions second. Equipment is counted in half stars, so 4 reads as 2 and 5 as 2.5. An
    // unknown type or a missing parameter must give an empty text and not a failure.
    const struct {
        int type, tab;
        std::vector<int64_t> para;
        std::string text;
    } cases[] = {
        {26, 12, {10}, "Raise a companion to " + qua::getCDes(10)},
        {27, 12, {4, 3}, "Have 3 companions of " + qua::getCDes(4)},
        {38, 6, {2, 5}, "Have 5 companions with 2 or more stars"},
        {8, 6, {4}, "Refine a piece of equipment to star 2"},
        {8, 6, {5}, "Refine a piece of equipment to star 2.5"},
        {99, 1, {1}, ""},
        {2, 1, {}, ""},
    };
    for (const auto& each : cases) {
        pb::ActivityConf::Carnival::Task task;
        task.set_tasktype(each.type);
        task.set_tabtype(each.tab);
        task.mutable_para()->Add(each.para.begin(), each.para.end());
        EXPECT_EQ(activity::taskOf(task).text, each.text);
    }
}

TEST_F(ActivityTabs, TheMascotIsFoughtTwiceADayAndPaysByDamage) {
    enterOnDay(22);
    // Sends the result of a fight without playing it and gives how many prizes the role holds in
    // all, not what this fight added. A fight that gets no answer gives 0.
    const auto fight = [this](double damage) {
        pb::TibboMusouFightReq req;
        req.mutable_rcd()->mutable_result()->add_hit(damage);
        server::prepareFight(role(), MASCOT_STAGE, {});
        int64_t prizes = 0;
        nets.ask("activity.pumo.fight", req, [&](const pb::TibboMusouFightResp&) {
            prizes = server::Trade(role()).has(167100017);
        });
        // The reply writes to a local variable through a reference, so it has to arrive before the
        // function returns.
        settle();
        return prizes;
    };
    EXPECT_EQ(fight(1000), 5);
    // The total after both fights: the first brought 5 and the stronger one 20 more.
    EXPECT_EQ(fight(2e8), 5 + 20);
    openTab(MASCOT);
    EXPECT_EQ(text("fight_num"), "Left today: 0/2");
    tap("fightBtn");
    EXPECT_TRUE(says("No fights are left today."));
    back();
    skip(24h);
    openTab(MASCOT);
    EXPECT_EQ(text("fight_num"), "Left today: 2/2");
}

TEST_F(ActivityTabs, TheFightAgainstTheMascotLeadsBackToItsTab) {
    enterOnDay(22);
    openTab(MASCOT);
    tap("fightBtn");
    tap("btn_start_battle");
    // Waits for the end of the battle second by second, but for no more than 200 of them, so a
    // fight that hangs cannot hold up the test for ever.
    for (int second = 0; second < 200 && !shows("dmgNode"); ++second) wait(1s);
    tap("hitButton");
    wait(5s);
    EXPECT_EQ(text("fight_num"), "Left today: 1/2");
}

TEST_F(ActivityTabs, AMarkedDayIsGivenAgainOnceTheVipLevelReachesIt) {
    enterOnDay(1);
    openTab(CHECK_IN);
    EXPECT_EQ(dots(CHECK_IN), 1);
    const int64_t coins = player().zcoin;
    claim("hitButton");
    EXPECT_EQ(text("lab_total"), "Signed in: 1/31");
    EXPECT_EQ(dots(CHECK_IN), 0);
    // The day is signed already and the VIP level does not reach its mark, so the tap must do
    // nothing.
    tap("hitButton");
    EXPECT_FALSE(shows("Tip"));

    recharge(PRICE_179);
    EXPECT_EQ(dots(CHECK_IN), 1);
    EXPECT_TRUE(shows("mendIcon"));
    claim("hitButton");
    // The same day has paid its 20000 twice, once for signing in and once more for the higher VIP
    // level.
    EXPECT_EQ(player().zcoin, coins + 2 * 20'000);
    EXPECT_EQ(dots(CHECK_IN), 0);
    back();

    skipTo("2026-05-09 00:01");
    openTab(CHECK_IN);
    EXPECT_EQ(dots(CHECK_IN), 1);
    EXPECT_EQ(text("lab_today"), "Not signed in today");
    claim("hitButton");
    EXPECT_EQ(text("lab_total"), "Signed in: 2/31") << "missed days are not lost";
    EXPECT_EQ(dots(CHECK_IN), 0);
    back();

    skipTo("2026-06-01 12:00");
    enterAgain();
    openTab(CHECK_IN);
    // The new month starts from nothing, and the total follows its length, 30 days instead of 31.
    EXPECT_EQ(text("lab_total"), "Signed in: 0/30");
}

TEST_F(ActivityTabs, TheMonthsLastRowCanBeSignedWithoutAScroll) {
    enterOnDay(1, 30);
    // Changed on the server before entering again, so the client loads a month with 29 days
    // signed. The next one must be in view at once.
    enterAgain([](server::Role& role) {
        role.data().mutable_activity()->mutable_qian_dao()->set_day_idx(29);
    });
    openTab(CHECK_IN);
    EXPECT_TRUE(shows("getIcon"));
}

TEST_F(ActivityTabs, TheSevenDaysAreClaimedInAnyOrderInTabAndPopUp) {
    enterOnDay(1);
    skip(24h);
    skip(24h);
    openTab(SEVEN_DAYS);
    const auto button = [](const char* day) -> engine::Node& {
        // Each day's node holds the view with the button as its first child; another kind of child
        // would make the cast throw.
        return dynamic_cast<View&>(*node(day).children()[0]).get("btn");
    };
    int announced = 0;
    // Declared after the counter that its listener changes through a reference, so it is destroyed
    // before the counter.
    ListenerSet listeners(*ixo.evt);
    listeners.add(UPDATA_NEWCHECKIN, [&] { ++announced; });
    claim(button("day_1"));
    claim(button("day_3"));
    EXPECT_NEAR(node<engine::ScrollView>("scroll").percent().x, 34, 0.5);
    EXPECT_EQ(dots(SEVEN_DAYS), 1);
    claim(button("day_2"));
    EXPECT_EQ(dots(SEVEN_DAYS), 0);
    EXPECT_EQ(announced, 3);
    back();

    skip(24h);
    open(activity::NEW_CHECK_IN_PUSH);
    settle();
    claim(button("day_4"));
    EXPECT_EQ(lastAsked<pb::QianDaoRewardReq>("activity.checkin.reward").param(), 4);
    EXPECT_FALSE(button("day_4").enabled());
    // Three claims in the tab were announced once each, while the claim in the pop-up sends no
    // such event.
    EXPECT_EQ(announced, 3);

    tap("btn_close");
    skip(24h);
    open(activity::NEW_CHECK_IN_PUSH);
    settle();
    EXPECT_TRUE(button("day_5").visible());
}

TEST_F(ActivityTabs, EveryTabBearsAReplyWithoutItsState) {
    enterOnDay(1);
    // The answer is well formed but empty, so opening a tab cannot bring the missing state back.
    server.answerWith({{"activity.info", [](server::Role&, const pb::GetActivityReq&) {
                            return pb::GetActivityResp();
                        }}});
    pb::ActivityList list;
    // Builds an id for each kind, for example 201 * 10000 + 99 = 2010099.
    for (const int kind :
         {201, 202, 203, 207, 208, 209, 212, 215, 216, 219, 220, 221, 222, 225, 227})
        list.add_activity_list()->set_id(kind * 10'000 + 99);
    parseActivityList(list);
    ixo.user->activity.info.reset();
    // No values are compared; the test passes if each tab can be opened and left without its
    // state.
    for (const int kind : ixo.user->activity.kinds()) {
        openTab(kind);
        back();
    }
}

}  // namespace
