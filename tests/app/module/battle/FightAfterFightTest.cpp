/*
 * Plays one stage twice and compares nodes, timers and textures after each fight. The first fight
 * sets the measure, so the second may add nothing.
 */
#include "FightAfterFight.h"

using game::battle::FightAfterFight;

TEST_F(FightAfterFight, LoadsNothingLateAndLeavesNothingBehind) {
    prepare();
    EXPECT_THAT(fightOnce(), testing::IsEmpty());
    const Held first = held();
    fightOnce();
    const Held second = held();
    EXPECT_EQ(inTown.openings.size(), 2u);
    EXPECT_EQ(second.nodes, first.nodes);
    EXPECT_EQ(second.timers, first.timers);
    EXPECT_EQ(second.textures.size(), first.textures.size()) << "the loading screen keeps its own";
}
