/*
 * Checks the ladder and the team competition: who may claim a reward, what further tries cost,
 * which names belong to robots and how many points a fight is worth. The rules keep no state of
 * their own; rank, points and claims come in as arguments and the rest from the tables.
 */
#include <gmock/gmock.h>

#include "app/config/arena/CompetitionRules.h"
#include "app/config/arena/LadderRules.h"
#include "app/config/arena/Pvp_refresh.h"
#include "app/config/arena/Team_Fight_Goal.h"

using namespace game;

TEST(Ladder, RewardsForTheBestRankAndForPoints) {
    // A smaller rank is better, so 650 earns the reward for 800 and 801 misses it. Rank 0 would
    // pass a plain comparison and has to be ruled out separately.
    const PVP_RankRow best{.RANK = 800};
    EXPECT_TRUE(canClaimRank(best, 650, false));
    EXPECT_FALSE(canClaimRank(best, 650, true));
    EXPECT_FALSE(canClaimRank(best, 801, false));
    EXPECT_FALSE(canClaimRank(best, 0, false)) << "never ranked";
    const PVP_ScoreRow points{.Score = 10};
    EXPECT_TRUE(canClaimScore(points, 11, {2, 4}));
    // Claims are recorded by the score of the reward, here 10, and not by the points the player
    // had.
    EXPECT_FALSE(canClaimScore(points, 11, {10}));
    EXPECT_FALSE(canClaimScore(points, 9, {}));
}

TEST(Ladder, PricesStayAtTheLastStep) {
    Tables tables;
    // One table holds two price lists: opponent refreshes count from 1, extra fights from 100001.
    // After 12 fights the next is the 13th, past the last step at the 9th, so it costs 100.
    tables.put<Pvp_refreshRow>({{1, 0}, {20, 20}, {100001, 10}, {100009, 100}});
    EXPECT_EQ(opponentRefreshPrice(tables, 0), 0);
    EXPECT_EQ(opponentRefreshPrice(tables, 25), 20);
    EXPECT_EQ(extraFightPrice(tables, 0), 10);
    EXPECT_EQ(extraFightPrice(tables, 12), 100);
}

TEST(Ladder, OnlyAKnownRobotNameIsARobot) {
    Tables tables;
    tables.put<SprobotRow>({{.ID = 3}});
    EXPECT_EQ(robotOf(tables, "robot.sp_3_17")->ID, 3);
    EXPECT_EQ(robotOf(tables, "x9_robot.sp(3)")->ID, 3);
    // A robot's name needs the prefix, a number with something after it, and a row with that ID.
    // The last name checks that a number too long for an integer is turned down without an error.
    for (const char* player :
         {"robot.sp", "robot.sp_4_", "robot.sp_3", "_3_", "robot.sp_99999999999999999999999_"})
        EXPECT_EQ(robotOf(tables, player), nullptr) << player;
}

TEST(Competition, PointsDependOnBothTiers) {
    Tables tables;
    // The player's own tier selects the row and the opponent's the column: tier 1 against 6 reads
    // WZ, 6 against 1 reads QT. Only the first two numbers are read here. Tier 0 is treated as
    // tier 1.
    tables.put<Team_Fight_GoalRow>({{.Rank = 1, .QT = {20, -10, 0, 20}, .WZ = {80, -10, 80, 1}},
                                    {.Rank = 6, .QT = {1, 80, 1, 80}, .WZ = {40, 35, 40, 35}}});
    EXPECT_EQ(teamFightPoints(tables, 1, 6), (FightPoints{80, -10}));
    EXPECT_EQ(teamFightPoints(tables, 6, 1), (FightPoints{1, 80}));
    EXPECT_EQ(teamFightPoints(tables, 0, 0), (FightPoints{20, -10})) << "no tier yet";
    EXPECT_EQ(nextTierPoints(tables, 1), 100);
    EXPECT_EQ(nextTierPoints(tables, 5), std::nullopt);
}

TEST(Competition, RewardsAreClaimedUpToTheProgress) {
    using enum TeamRewardState;
    // The claimed value is the highest step already taken, not a list. With progress 4 and 2
    // claimed, step 3 can be claimed and step 5 is locked. Season-end rewards are only shown, even
    // when the progress is high enough.
    struct {
        TeamRewardKind kind;
        int para, progress, claimed;
        TeamRewardState state;
    } const cases[] = {
        {TeamRewardKind::TIER, 2, 4, 2, CLAIMED},     {TeamRewardKind::TIER, 3, 4, 2, CLAIMABLE},
        {TeamRewardKind::TIER, 5, 4, 2, LOCKED},      {TeamRewardKind::TIER, 2, 0, 0, LOCKED},
        {TeamRewardKind::FIGHTS, 1, 3, 0, CLAIMABLE}, {TeamRewardKind::SEASON_END, 1, 6, 0, SHOWN},
    };
    for (const auto& c : cases)
        EXPECT_EQ(teamRewardState({.Type = c.kind, .Para = c.para}, c.progress, c.claimed), c.state)
            << c.para;
}
