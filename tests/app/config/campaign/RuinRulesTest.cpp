/*
 * Checks when a ruin opens and what a reset costs. A ruin's conditions come from the achievement
 * table, where its row lists what must be met and the note for each line. The ruin is open only if
 * all lines are met.
 */
#include <gmock/gmock.h>

#include "app/config/campaign/RuinRules.h"
#include "app/config/campaign/Yiji_Refresh.h"
#include "app/config/town/Achievement.h"

using namespace game;

TEST(Ruins, OpenWhenEveryConditionIsMet) {
    Tables tables;
    AchievementRow ruin{.ID = 57990001};
    // Being at stage 50030004 is not enough, as it has to be passed; level 8 is met by 8.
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
    // Stage and level would do, but the row is of the growth type and not a ruin.
    EXPECT_FALSE(openConditions(tables, 57010001, 50030005, 8).open);

    std::swap(ruin.Para[0], ruin.Para[1]);
    tables.put<AchievementRow>({ruin});
    EXPECT_EQ(openConditions(tables, 57990001, 0, 0).lines[0].note, 12) << "by kind, not by place";
}

TEST(Ruins, ResetsGetDearerAndRunOut) {
    Tables tables;
    tables.put<Yiji_RefreshRow>({{1, 30}, {2, 100}});
    // The number of resets already made picks the next row. Past the last row there is no price,
    // so no further reset, unlike prices that stay at the last step.
    EXPECT_EQ(ruinResetPrice(tables, 0), 30);
    EXPECT_EQ(ruinResetPrice(tables, 1), 100);
    EXPECT_EQ(ruinResetPrice(tables, 2), std::nullopt);
}
