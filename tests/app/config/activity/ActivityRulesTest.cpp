/*
 * Checks four activity rules on small tables built inside each test: the price of a draw, the time
 * window of an activity, how often a price can be paid and what a ranking pays. Rows go into a
 * Tables object first and the rule functions read them from there, so no test depends on another.
 * Times are offsets from a fixed midnight, which keeps the real clock out.
 */
#include <gmock/gmock.h>

#include "app/config/activity/ActivityRules.h"
#include "app/config/activity/Activity_Cai.h"
#include "app/config/activity/Activity_PaiMing_Reward.h"

using namespace game;
using testing::ElementsAre;

TEST(ActivityRules, TheFortuneDrawRunsOutOfLevels) {
    Tables tables;
    tables.put<Activity_CaiRow>({{1, 88}, {2, 188}, {3, 688}});
    EXPECT_EQ(fortuneDrawPrice(tables, 1), 88);
    EXPECT_EQ(fortuneDrawPrice(tables, 4), 0);
    // Level 1 still has its own draw and two more ahead. Level 0 and the level past the last row
    // both have none.
    EXPECT_EQ(fortuneDrawsLeft(tables, 0), 0);
    EXPECT_EQ(fortuneDrawsLeft(tables, 1), 3);
    EXPECT_EQ(fortuneDrawsLeft(tables, 4), 0);
}

TEST(ActivityRules, AnActivityRunsByTheServersAgeOrByTheCalendar) {
    constexpr int64_t HOUR = 3600, DAY = 24 * HOUR;
    constexpr int64_t FIRST_DAY = 1'488'326'400;  // 1 March 2017
    // The second field is an opening day counted from 1, or a date with its hour: 2017031406 is 14
    // March, 6 o'clock. The third is the length in days, 0 for no end. Day 2 for 7 days runs from
    // DAY up to, but not including, 8 * DAY.
    const ActivityRow once{2020001, 2, 7}, fortnightly{2020002, 2, 7, 2}, always{2010001, 1, 0},
        dated{2030023, 2017031406, 1};
    const struct {
        const ActivityRow& row;
        int64_t now;
        std::optional<int64_t> start;
    } CASES[] = {{once, DAY - 1, {}},
                 {once, DAY, DAY},
                 {once, 8 * DAY - 1, DAY},
                 {once, 8 * DAY, {}},
                 {once, 15 * DAY, {}},
                 {fortnightly, 14 * DAY, {}},
                 {fortnightly, 17 * DAY, 15 * DAY},
                 {always, 900 * DAY, 0},
                 {dated, 13 * DAY + 5 * HOUR, {}},
                 {dated, 14 * DAY + 5 * HOUR, 13 * DAY + 6 * HOUR}};
    for (const auto& [row, now, start] : CASES) {
        // The server opens at 10 o'clock, yet its days count from midnight, so the first run
        // starts at DAY and not ten hours later.
        const auto run = activityRun(row, FIRST_DAY + 10 * HOUR, FIRST_DAY + now);
        EXPECT_EQ(run ? std::optional(run->start - FIRST_DAY) : std::nullopt, start)
            << row.Activity_ID << " at " << now;
    }
}

TEST(ActivityRules, TheScarcestPartOfAPriceDecides) {
    const auto held = [](int64_t item) { return item == 1 ? 13 : 2000; };
    EXPECT_EQ(timesAffordable({{1, 6}, {2, 800}}, held), 2);
    EXPECT_EQ(timesAffordable({{1, 14}, {2, 800}}, held), 0);
}

TEST(ActivityRules, ARankingPaysByTheBandsOfTheRunningActivity) {
    Tables tables;
    // Both 205 rows cover rank 1, so the full activity ID has to pick the row. Rank 2 of the first
    // activity gets nothing, although the other row reaches down to 5.
    tables.put<Activity_PaiMing_RewardRow>(
        {{1, 2050001, 1, 1, {{7, 1}}}, {2, 2060001, 1, 3, {{8, 1}}}, {3, 2050002, 1, 5, {{9, 1}}}});
    EXPECT_THAT(rankingReward(tables, 2050001, 1), ElementsAre(ItemCount{7, 1}));
    EXPECT_THAT(rankingReward(tables, 2050002, 1), ElementsAre(ItemCount{9, 1}));
    EXPECT_TRUE(rankingReward(tables, 2050001, 2).empty());
}
