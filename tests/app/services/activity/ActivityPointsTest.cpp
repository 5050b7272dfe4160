/*
 * Checks how the records of activities become counts of waiting points, and when these light the
 * menu button. A test writes the running activities as text with `running`, the player's state
 * with `loggedInWith`, and later changes with `progress` or `tell`; `points` then reads the count.
 * Points are kept by kind, the first three digits of an activity's id, so 2080001 counts under
 * 208. The configuration is written before the state, because some rules need both. Nothing is
 * reset between these steps, so counts carry over within a test unless the record is cleared.
 */
#include "app/config/activity/ActivityExchange.h"
#include "app/config/activity/ActivityRules.h"
#include "app/events/ActivityEvents.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/activity/ActivityStates.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/services/PointUtils.h"
#include "app/services/Scripted.h"
#include "proto/activity.pb.h"
#include "server/game/Role.h"

using namespace game;

namespace {

/// A player who knows only the activities that the test writes down.
class ActivityPoints : public Scripted {
protected:
    ActivityPoints() {
        enterAt(20);
        // Drops what the entry brought along, so that the written state alone is counted.
        record() = {};
    }
    static ActivityListData& record() { return ixo.user->activity; }
    static void running(const std::string& text) {
        parseActivityList(message<pb::ActivityList>(text));
    }
    /// The rules run twice, which must count nothing twice.
    static void loggedInWith(const std::string& state) {
        parseActivity(message<pb::ActivityState>(state));
        record().initPoint();
        record().initPoint();
    }
    void progress(const std::string& text) { tell<pb::MsgActivityNotifyNew>("activity.msg", text); }
    static int points(int64_t activity) { return record().getPointCount(activity); }
    static bool menuLit() { return ixo.point->getMenuFlag(MenuDot::MenuActive); }
};

TEST_F(ActivityPoints, EachKindCountsWhatWaitsAtLogin) {
    // In 209, days 1 and 3 of three are taken, which leaves one. In 213 a player of level 20 meets
    // the condition of 20 but not that of 21. In 207 the count of 2 reaches the first two
    // conditions, and the second has its state set already, so one is left. In 221 each condition
    // has a count of its own: 3 of 3 is reached, 1 of 3 isn't. In 220 the number is a rank, so 2
    // is good enough for 50.
    const struct {
        int kind;
        int points;
        const char* state;
    } cases[] = {
        {208, 1, "qian_dao {activity_id: 2080001 status: 0}"},
        {208, 0, "qian_dao {activity_id: 2080001 status: 2}"},
        {209, 1, "new_qian_dao {activity_id: 2090100001 day_count: 3 got_reward_days: [1, 3]}"},
        {209, 0, "new_qian_dao {activity_id: 2090100001 day_count: 1 got_reward_days: 1}"},
        {210, 1, "yue_ka {activity_id: 2100001 nianka_is_valid: 1}"},
        {210, 0, "yue_ka {activity_id: 2100001 expired_day_id: 9 today_status: 1}"},
        {211, 0, "first_recharge {activity_id: 2110001 status: 1}"},
        {213, 1,
         "cat_hand {activity_id: 2130001 status: 1 chconds {level: 20} chconds {level: 21}}"},
        {213, 0, "cat_hand {activity_id: 2130001 chconds {level: 20}}"},
        {217, 1, "qiang_jifen {activity_id: 2170001 qjifen {}}"},
        {217, 0, "qiang_jifen {activity_id: 2170001 qjifen {next_chou_time: 5}}"},
        {217, 1, R"(qiang_jifen {activity_id: 2170001
                    qjifen {next_chou_time: 5 point: 9 reward_list {needpoint: 9}}})"},
        {207, 1, R"(goal_actvys {activity_id: 2070001 goals {type: 1 entity1 {curval: 2
                    conds {idx: 1 cond: 1} conds {idx: 2 cond: 2 state: 1} conds {idx: 3 cond: 3}}}})"},
        {221, 1, R"(goal_actvys {activity_id: 2210001 goals {type: 45 entity2 {
                    conds {idx: 1 cond: 3 curval: 3} conds {idx: 2 cond: 3 curval: 1}}}})"},
        {220, 1, R"(eden {activity_id: 2200001
                    goals {type: 10 entity1 {curval: 2 conds {idx: 1 cond: 50}}}})"},
    };
    for (const auto& each : cases) {
        // Cleared for each case, or points from the one before could pass for its own. The list
        // has just the activity of kind 217, so the other kinds are counted without being listed
        // as running.
        record() = {};
        running("activity_list {id: 2170001 reward_config {qjifen_conf {reward_list {}}}}");
        loggedInWith(each.state);
        EXPECT_EQ(points(each.kind), each.points) << each.state;
    }
}

TEST_F(ActivityPoints, ALoginRunsTheRules) {
    enterAgain([](server::Role& role) {
        // The contract runs out today and still counts for today. The rules are not called from
        // here: the login itself must have run them.
        role.data().mutable_activity()->mutable_yue_ka()->set_expired_day_id(
            role.world.clock.dayId());
    });
    EXPECT_EQ(points(210), 1);
}

TEST_F(ActivityPoints, TheCardExchangeNeedsATryAndAWholePrice) {
    ixo.user->items.list.clear();
    // One try is there, but the bag is empty.
    loggedInWith("card_exchange {activity_id: 2290001 use_times: 1}");
    EXPECT_EQ(points(229), 0);
    for (const ItemCount& cost : ixo.data->all<Activity_CardDuiRow>().begin()->props)
        give(cost.id, cost.count);
    // Counts again now that the whole price of the first exchange is in the bag. With use_times at
    // 0, the same bag is worth nothing.
    record().updatePointCardEx(false);
    EXPECT_EQ(points(229), 1);
    loggedInWith("card_exchange {activity_id: 2290001 use_times: 0}");
    EXPECT_EQ(points(229), 0);
}

TEST_F(ActivityPoints, ARechargeLightsEachTierOnceAndAnEndedActivityLightsNoMenu) {
    // Of the tiers 6, 30, 60 and 99, a total of 60 reaches three. The first is already taken,
    // which leaves two points.
    running(R"(activity_list {id: 2020001 reward_config {leiji_conf {reward_desc {limit: 6}
               reward_desc {limit: 30} reward_desc {limit: 60} reward_desc {limit: 99}}}})");
    const char* paid = R"(activity {jieduan_leiji {activity_id: 2020001 total_money: 60
                          reward_list {condition: 6 status: 1}}})";
    tell<pb::ActivityNotify>("activity.notify", paid);
    EXPECT_EQ(points(202), 2);
    EXPECT_FALSE(record().getAllPayStatus(6));
    EXPECT_TRUE(record().getAllPayStatus(30));

    // Takes one of the two points away. The same message arrives again and must not bring it back,
    // since its tiers have been counted before.
    record().removePointFlag(2020001);
    tell<pb::ActivityNotify>("activity.notify", paid);
    EXPECT_EQ(points(202), 1);
    EXPECT_TRUE(menuLit());

    // The point is still on record, but its activity no longer runs, so the menu stays dark after
    // the update.
    running("");
    ixo.point->updateActivityFlag();
    EXPECT_FALSE(menuLit());
}

TEST_F(ActivityPoints, GoalActivitiesWithTheSameNumbersEachGetTheirPoint) {
    running("activity_list {id: 2160001}");
    // The first goal stands at 5 of 5 and has its point from the login, but 2150001 isn't in the
    // running list, so that point doesn't light the menu.
    loggedInWith(R"(
        goal_actvys {activity_id: 2150001 goals {type: 2 entity1 {curval: 5 conds {idx: 1 cond: 5}}}}
        goal_actvys {activity_id: 2160001 goals {type: 41 entity1 {conds {idx: 1 cond: 5}}}})");
    // Neither of these two may count, although 5 would be enough: the first has a type that the
    // activity has no goal for, and the second names no activity. The third has both right.
    progress("activity_id: 2160001 goal_act_notifys {type: 7 mgoalet1 {curval: 5}}");
    progress("goal_act_notifys {type: 41 mgoalet1 {curval: 5}}");
    EXPECT_FALSE(menuLit());
    progress("activity_id: 2160001 goal_act_notifys {type: 41 mgoalet1 {curval: 5}}");
    EXPECT_EQ(record().pointList, (std::map<int, int>{{215, 1}, {216, 1}}));
    EXPECT_TRUE(menuLit());
}

TEST_F(ActivityPoints, APushedRankCountsDownward) {
    loggedInWith(R"(eden {activity_id: 2200001
                    goals {type: 10 entity1 {curval: 9 conds {idx: 1 cond: 5 state: 1}}}})");
    // Listening starts after the login, so just the two pushes are noted. Both post the event,
    // even the one that brings no point.
    hear(UPDATE_REWARD_TASK);
    // A rank is better the lower it is: the goal asks for 5, so 7 is not enough but 3 is.
    progress("activity_id: 2200001 goal_act_notifys {type: 10 mgoalet1 {curval: 7} mgoalet2 {}}");
    EXPECT_EQ(points(220), 0);
    progress("activity_id: 2200001 goal_act_notifys {type: 10 mgoalet1 {curval: 3}}");
    EXPECT_EQ(points(220), 1);
    EXPECT_EQ(record().state().eden().goals(0).entity1().curval(), 3);
    EXPECT_EQ(heard.size(), 2u);
}

TEST_F(ActivityPoints, ACarnivalTaskCountsUnderItsTabFromItsDayOn) {
    running(R"(activity_list {id: 2120001 reward_config {carnival_conf {
               carnival_desc {index: 101 days: 1} carnival_desc {index: 301 days: 2}}}})");
    // Whole days back from now, so 0 makes this the first day and 1 the second. The count of 9 has
    // reached the 5 of task 101, while 301 wants 10 and opens on the second day. Number 7 has no
    // entry in the configuration and isn't counted, though its condition is met.
    const auto begunDaysAgo = [](int days) {
        const int64_t began = ixo.time->serverTime().seconds - days * 86'400;
        return "carnival {activity_id: 2120001 got_time: " + std::to_string(began) + R"(
            goals {type: 2 entity1 {curval: 9 conds {idx: 101 cond: 5} conds {idx: 301 cond: 10}
                                    conds {idx: 7 cond: 1}}}})";
    };
    const char* reached = "activity_id: 2120001 goal_act_notifys {type: 2 mgoalet1 {curval: 10}}";
    loggedInWith(begunDaysAgo(0));
    // The push to 10 reaches task 301, but on the first day that gives nothing, so the point of
    // 101 stays alone. A day later the same push makes it two.
    progress(reached);
    EXPECT_EQ(points(212), 1);
    loggedInWith(begunDaysAgo(1));
    progress(reached);
    EXPECT_EQ(points(212), 2);

    const int tab = carnivalTab(*ixo.data, 212, 301);
    EXPECT_EQ(record().getPointListInner(2120001, tab), 1);
    // Empties the tab but leaves the activity's total, which still stands at 2 below.
    record().removePointListInner(2120001, tab);
    EXPECT_EQ(record().getPointListInner(2120001, tab), 0);
    EXPECT_EQ(points(212), 2);
}

TEST_F(ActivityPoints, AFestivalTakesTheCarnivalsPlaceOnlyWhileItLasts) {
    const std::string tasks = R"( reward_config {carnival_conf {carnival_desc {index: 101}
                                                 carnival_desc {index: 102}}}})";
    const std::string carnival = "activity_list {id: 2120001" + tasks,
                      festival = "activity_list {id: 2250001" + tasks;
    running(carnival + festival);
    loggedInWith(R"(
        carnival {activity_id: 2120001 goals {type: 2 entity1 {curval: 5 conds {idx: 101 cond: 5}}}}
        festival_carnival {activity_id: 2250001
            goals {type: 2 entity1 {curval: 5 conds {idx: 101 cond: 5} conds {idx: 102 cond: 9}}}})");
    // While both run, the carnival gets no entry, though its own task is reached. The festival has
    // a point for 101; its 102 wants 9 and its own count is 5, so the 9 sent to the carnival must
    // not help there.
    progress("activity_id: 2120001 goal_act_notifys {type: 2 mgoalet1 {curval: 9}}");
    EXPECT_EQ(record().pointList, (std::map<int, int>{{225, 1}})) << "102 is the festival's";

    // With the festival gone from the list, running the rules again gives the carnival the point
    // that was held back.
    running(carnival);
    record().initPoint();
    EXPECT_EQ(points(212), 1);
}

TEST(CarnivalDay, StepsUpAtMidnight) {
    const auto day = [](const char* began) {
        // It is half past midnight. A start 20 minutes ago is on the first day, while one 90
        // minutes ago is on the second, as midnight lies between, though far less than 24 hours
        // have passed. A start at exactly 0:00 counts as the second day too.
        return carnivalDay(TimeData::parse(began), TimeData::parse("2026-05-09 0:30"));
    };
    EXPECT_EQ(day("2026-05-09 0:10"), 1);
    EXPECT_EQ(day("2026-05-08 23:00"), 2);
    EXPECT_EQ(day("2026-05-09 0:00"), 2);
}

}  // namespace
