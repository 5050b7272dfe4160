/*
 * Checks the rules by which players and factions compete: the ladder, the team competition and the
 * influence war over mines. The influence tests share a fixture that fills the common tables, and
 * the test for prices adds its own on top. Output builds up in stages: a mine's yield is adjusted
 * for faction, day and world mines, and the result is then one part of the player's total. Ladder
 * and competition tests fill a Tables of their own.
 */
#include <gmock/gmock.h>

#include "app/config/arena/CompetitionRules.h"
#include "app/config/arena/LadderRules.h"
#include "app/config/arena/Pvp_refresh.h"
#include "app/config/arena/Team_Fight_Goal.h"
#include "app/config/influence/InfluenceRules.h"
#include "app/config/influence/Influence_Buff.h"
#include "app/config/influence/Influence_Buy.h"
#include "app/config/influence/Influence_Mine.h"
#include "app/config/influence/Influence_Openbox.h"
#include "app/config/influence/Influence_Upgrade.h"

using namespace game;

TEST(Ladder, RewardsForTheBestRankAndForPoints) {
    const PVP_RankRow best{.RANK = 800};
    EXPECT_TRUE(canClaimRank(best, 650, false));
    // The same rank that could be claimed a line above is refused once the flag says it was taken.
    EXPECT_FALSE(canClaimRank(best, 650, true));
    EXPECT_FALSE(canClaimRank(best, 801, false));
    EXPECT_FALSE(canClaimRank(best, 0, false)) << "never ranked";
    const PVP_ScoreRow points{.Score = 10};
    EXPECT_TRUE(canClaimScore(points, 11, {2, 4}));
    EXPECT_FALSE(canClaimScore(points, 11, {10}));
    EXPECT_FALSE(canClaimScore(points, 9, {}));
}

TEST(Ladder, PricesStayAtTheLastStep) {
    Tables tables;
    // Both lists use the highest step not above the next try: the 26th refresh falls on the step
    // at 20, the first fight on the one at 100001.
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
    // The rule must give null for ordinary player names, so a near miss such as an ID without a
    // row counts as a player.
    for (const char* player :
         {"robot.sp", "robot.sp_4_", "robot.sp_3", "_3_", "robot.sp_99999999999999999999999_"})
        EXPECT_EQ(robotOf(tables, player), nullptr) << player;
}

namespace {

// GoogleTest builds a new fixture for each test, so rows added by one test never reach another.
// Tests that use it need TEST_F, and a plain TEST must not share its suite name.
struct Influence : testing::Test {
    Influence() {
        tables.put<Influence_WorldRow>(
            {{1, 1, 10}, {2, 1, 3}, {3, 1, 20}, {4, 1, 2}, {6, 2, 50}, {7, 2, 30}});
        tables.put<Influence_UpgradeRow>(
            {{.ID = 1, .Feature1 = 2, .Feature2 = 50, .Feature3 = 4}, {.ID = 2}, {.ID = 3}});
        // The second field separates two lists and the third is a count of mines. List 1 applies
        // to mines held alone, list 2 to rivals. The last field is a percentage of the normal
        // yield, so 110 means a bonus of 10 and 75 one of -25.
        tables.put<Influence_BuffRow>(
            {{1, 1, 1, 100}, {2, 1, 2, 110}, {3, 1, 3, 120}, {4, 2, 1, 75}, {5, 2, 2, 50}});
        // The mine has no yield itself. It points to stage 870030001, whose 100 is where its
        // output comes from.
        tables.put<Influence_MineRow>({{.Mine_ID = 860010001, .Stage_ID = 870030001}});
        tables.put<Stage_InfluenceRow>({
            {{.Stage_ID = 870010001, .Follow_Stage_ID = 870010002}, 5, 1, 1},
            {{.Stage_ID = 870010002}, 7, 1, 1},
            {{.Stage_ID = 870030001}, 100, 1, 0},
        });
    }
    Tables tables;
};

}  // namespace

TEST_F(Influence, WorldMinesYieldByWhoHoldsThem) {
    // One rival is enough to replace the bonus: two own mines against one give -25, not 10 - 25.
    struct {
        int own, rivals, bonus;
    } const cases[] = {{1, 0, 0}, {2, 0, 10}, {3, 0, 20}, {2, 1, -25}, {1, 2, -50}};
    for (const auto& c : cases)
        EXPECT_EQ(worldMineBonus(tables, c.own, c.rivals), c.bonus) << c.own << " " << c.rivals;
}

TEST_F(Influence, TheOutputCountsTheFactionTheDayAndTheMines) {
    // The stage's 100 is multiplied by six. The third faction gets 24 more through the 4 in
    // Feature3.
    EXPECT_EQ(heldMineOutput(tables, 860010001, 1, 0, 0), 600);
    EXPECT_EQ(heldMineOutput(tables, 860010001, 3, 0, 0), 624);
    // The two gains multiply: 600 * 1.2 * 1.1 = 792, where adding 20 and 10 percent would give
    // 780.
    EXPECT_DOUBLE_EQ(heldMineOutput(tables, 860010001, 2, 3, 10), 792);
    // Two passed track stages give 5 + 7 = 12, six times that is 72, and 60 + 72 + 600 = 732.
    EXPECT_EQ(totalOutput(tables, 60, 2, {870010001, 870010002}, 600), 732);
    EXPECT_EQ(totalOutput(tables, 60, 1, {}, 0), 72);
}

TEST_F(Influence, PlunderDependsOnStrengthAndDay) {
    PlunderCase attack{.stock = 1000, .basePercent = 10, .faction = 2};
    // The base is 10 percent of 1000. Faction 2 gets 50 on top as a separate amount, which faction
    // 1 does not.
    EXPECT_EQ(plunder(tables, attack).ore, 100);
    EXPECT_EQ(plunder(tables, attack).extra, 50);
    attack.levelLead = 10;
    attack.sunday = attack.targetLeads = true;
    attack.ruleOfTheDay = 1;
    // The percentages are added up before they are applied, and they change the base plunder, not
    // the stock: -10 percent of 100 leaves 90.
    EXPECT_EQ(plunder(tables, attack).ore, 90) << "10 - 50 + 30 percent";
    attack.faction = 1;
    EXPECT_EQ(plunder(tables, attack).extra, 0);
}

TEST_F(Influence, AttacksAndBoxesBeyondTheFreeOnesCostDiamonds) {
    tables.put<Influence_BuyRow>({{1, 50}, {2, 60}});
    tables.put<Influence_OpenboxRow>({{1, 10}, {2, 15}});
    // The first number counts the attacks already made. With five free and five made, the next is
    // the first paid one and uses row 1. Unlike on the ladder, no row means no further attack.
    EXPECT_EQ(attackPrice(tables, 5, 5), 50);
    EXPECT_EQ(attackPrice(tables, 6, 5), 60);
    EXPECT_EQ(attackPrice(tables, 7, 5), std::nullopt);
    // Two boxes are open and three are free, so the third still costs nothing.
    EXPECT_EQ(boxPrice(tables, 2, 3), 0);
    EXPECT_EQ(boxPrice(tables, 3, 3), 10);
    EXPECT_EQ(boxPrice(tables, 5, 3), std::nullopt);
}

TEST_F(Influence, TheTrackGoesOnToTheNextKey) {
    // Three stages are in the table, but the mine's stage is not part of the track.
    EXPECT_EQ(influenceTrack(tables).size(), 2u);
    EXPECT_EQ(nextTrackStage(tables, 0), 870010001);
    // The next key is simply one higher. It is given even though no row has it, so a caller must
    // not expect to find that stage.
    EXPECT_EQ(nextTrackStage(tables, 870010002), 870010003);
    // Three upgrade rows make a top level of 2, one less than the last ID.
    EXPECT_EQ(topFactionLevel(tables), 2);
}

TEST(Competition, PointsDependOnBothTiers) {
    Tables tables;
    tables.put<Team_Fight_GoalRow>({{.Rank = 1, .QT = {20, -10, 0, 20}, .WZ = {80, -10, 80, 1}},
                                    {.Rank = 6, .QT = {1, 80, 1, 80}, .WZ = {40, 35, 40, 35}}});
    EXPECT_EQ(teamFightPoints(tables, 1, 6), (FightPoints{80, -10}));
    EXPECT_EQ(teamFightPoints(tables, 6, 1), (FightPoints{1, 80}));
    // Without a tier both sides count as tier 1, which reads the first row's QT.
    EXPECT_EQ(teamFightPoints(tables, 0, 0), (FightPoints{20, -10})) << "no tier yet";
    EXPECT_EQ(nextTierPoints(tables, 1), 100);
    EXPECT_EQ(nextTierPoints(tables, 5), std::nullopt);
}

TEST(Competition, RewardsAreClaimedUpToTheProgress) {
    using enum TeamRewardState;
    struct {
        TeamRewardKind kind;
        int para, progress, claimed;
        TeamRewardState state;
    } const cases[] = {
        {TeamRewardKind::TIER, 2, 4, 2, CLAIMED},     {TeamRewardKind::TIER, 3, 4, 2, CLAIMABLE},
        {TeamRewardKind::TIER, 5, 4, 2, LOCKED},      {TeamRewardKind::TIER, 2, 0, 0, LOCKED},
        {TeamRewardKind::FIGHTS, 1, 3, 0, CLAIMABLE}, {TeamRewardKind::SEASON_END, 1, 6, 0, SHOWN},
    };
    // The reward step is printed on failure, because the table of cases has no names.
    for (const auto& c : cases)
        EXPECT_EQ(teamRewardState({.Type = c.kind, .Para = c.para}, c.progress, c.claimed), c.state)
            << c.para;
}
