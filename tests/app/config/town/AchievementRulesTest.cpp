#include <gmock/gmock.h>

#include "app/config/town/Ach_Project.h"
#include "app/config/town/AchievementRules.h"

using namespace game;

TEST(AchievementRules, ARuinOpensWhenEveryConditionIsMet) {
    Tables tables;
    AchievementRow ruin{.ID = 57990001};
    ruin.Para = {{"stage", 50030004, 1}, {"rolelevel", 0, 8}};
    ruin.Note = {11, 12};
    AchievementRow other{.ID = 57010001, .Ach_Type = AchievementType::GROWTH};
    tables.put<AchievementRow>({ruin, other});
    const auto state = [&](int64_t stage, int level) {
        const OpenConditions conditions = openConditions(tables, 57990001, stage, level);
        return std::tuple(conditions.lines[0].met, conditions.lines[1].met, conditions.open);
    };
    EXPECT_EQ(state(50030004, 8), std::tuple(false, true, false)) << "reached, not passed";
    EXPECT_EQ(state(50030005, 7), std::tuple(true, false, false));
    EXPECT_EQ(state(50030005, 8), std::tuple(true, true, true));
    EXPECT_FALSE(openConditions(tables, 57010001, 50030005, 8).open);

    std::swap(ruin.Para[0], ruin.Para[1]);
    tables.put<AchievementRow>({ruin});
    EXPECT_EQ(openConditions(tables, 57990001, 0, 0).lines[0].note, 12) << "by kind, not by place";
}

TEST(AchievementRules, TheBarCountsWithinALevel) {
    Tables tables;
    tables.put<Ach_ProjectRow>({{0, 100}, {1, 200}, {2, 0}});
    EXPECT_EQ(achievementProgress(tables, 0, 40), (LevelProgress{40, 100}));
    EXPECT_EQ(achievementProgress(tables, 1, 140), (LevelProgress{40, 100}));
    EXPECT_EQ(achievementProgress(tables, 2, 900), (LevelProgress{100, 100}));
}
