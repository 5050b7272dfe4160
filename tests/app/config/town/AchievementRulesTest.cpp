/*
 * Checks the bar of the achievement level. The points in the rows are totals, so level 1 runs from
 * 100 to 200 and 140 points show as 40 of 100. The last level has no goal and shows the previous
 * span as full.
 */
#include <gmock/gmock.h>

#include "app/config/town/Ach_Project.h"
#include "app/config/town/AchievementRules.h"

using namespace game;

TEST(AchievementRules, TheBarCountsWithinALevel) {
    Tables tables;
    tables.put<Ach_ProjectRow>({{0, 100}, {1, 200}, {2, 0}});
    EXPECT_EQ(achievementProgress(tables, 0, 40), (LevelProgress{40, 100}));
    EXPECT_EQ(achievementProgress(tables, 1, 140), (LevelProgress{40, 100}));
    EXPECT_EQ(achievementProgress(tables, 2, 900), (LevelProgress{100, 100}));
}
