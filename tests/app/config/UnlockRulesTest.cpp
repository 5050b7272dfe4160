/*
 * Checks on four small rows that a feature counts as new at exactly the level that opens it.
 */
#include <gmock/gmock.h>

#include "app/config/UnlockRules.h"

using namespace game;

TEST(UnlockRules, FeaturesAreNewAtTheirOwnLevel) {
    Tables tables;
    FunctionRow always{.ID = 1}, story{.ID = 2}, tower{.ID = 3}, arena{.ID = 4};
    story.Condition = UnlockCondition{.event = 110030001};
    tower.Condition = UnlockCondition{.role = UnlockCondition::Role{14}};
    arena.Condition = UnlockCondition{.role = UnlockCondition::Role{15}};
    tables.put(std::vector{always, story, tower, arena});
    // The tower's 14 is already past and two rows ask for no level, which leaves the arena.
    const auto opening = getNewFunction(tables, 15);
    ASSERT_EQ(opening.size(), 1u);
    EXPECT_EQ(opening[0]->ID, 4);
    EXPECT_TRUE(getNewFunction(tables, 16).empty());
}
