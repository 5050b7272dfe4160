/*
 * Asks for the list of activities as a client does and checks when they begin, how long they run
 * and what configuration they carry. running() sorts the reply by kind, so a test can pick one or
 * walk through all while it moves the clock on.
 */
#include <set>

#include "app/config/activity/ActivityConf.h"
#include "app/config/activity/ActivityRules.h"
#include "proto/activity.pb.h"
#include "server/Served.h"
#include "server/game/activity/ActivityList.h"

using namespace server;
using testing::ElementsAre;

namespace {

class ActivityList : public Served {
protected:
    std::map<int, pb::Activity> running() {
        std::map<int, pb::Activity> byKind;
        const auto resp = ask<pb::ActivityListResp>(session, "activity.get.list");
        for (const pb::Activity& activity : resp.activity_list().activity_list())
            byKind[game::activityKind(activity.id())] = activity;
        return byKind;
    }
};

}  // namespace

TEST_F(ActivityList, DaysCountFromMidnightOfTheServersFirstDay) {
    // On Monday noon, the day on which the world began, this kind isn't running yet.
    EXPECT_EQ(runningActivity(world, 202), 0);
    EXPECT_EQ(running().at(208).reward_config().qian_dao_conf().qdc_desc_size(), 31) << "it is May";
    // Reaches the first midnight. The activity starts at that very second and lasts a week.
    pass(12 * HOUR);
    const pb::Activity recharges = running().at(202);
    EXPECT_EQ(recharges.id(), 2020001);
    EXPECT_EQ(recharges.start_time(), world.now());
    EXPECT_EQ(recharges.end_time(), world.now() + WEEK);
    EXPECT_THAT(recharges.pic_list(0).params(), ElementsAre("101", "10050013", "1"));
    EXPECT_EQ(recharges.reward_config().leiji_conf().reward_desc(0).limit(), 100);
    EXPECT_GT(select(session).activity_list().activity_list_size(), 10);
}

TEST_F(ActivityList, EveryTabOpensWithinTwelveWeeksAndHasItsConfiguration) {
    const std::set<int> withoutConfiguration = {229, 233, 235};
    std::set<int> seen;
    // Looks at 13 moments, a week apart, beginning with today.
    for (int week = 0; week <= 12; ++week, world.clock.skip(WEEK))
        for (const auto& [kind, activity] : running()) {
            seen.insert(kind);
            // Holds in both directions: the three kinds named must come without a configuration,
            // and the others must have one.
            EXPECT_EQ(activity.reward_config().ByteSizeLong() == 0,
                      withoutConfiguration.contains(kind))
                << activity.id();
        }
    // A kind in the table that never showed up in those weeks fails here.
    for (const game::ActivityConfRow& tab : world.tables.all<game::ActivityConfRow>())
        EXPECT_TRUE(seen.contains(tab.Kind)) << tab.Kind;
}
