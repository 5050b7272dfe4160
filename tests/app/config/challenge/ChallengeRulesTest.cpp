/*
 * Checks the rules of the challenge modes: gates and rewards of the Eden, cat lab prices, the
 * tower, the devil trials, group battles and hunting. They mostly turn a count, a rank or a damage
 * total into a table row, and the cases show which side of a limit belongs to which row. Some IDs
 * carry meaning in their digits, so the numbers in the rows must fit the scheme that the functions
 * expect. Ladder entries are pointers into the tables and need them to stay alive.
 */
#include <gmock/gmock.h>

#include "app/config/Const.h"
#include "app/config/challenge/BossRules.h"
#include "app/config/challenge/CatRewards.h"
#include "app/config/challenge/EdenRules.h"
#include "app/config/challenge/GroupBattleRules.h"
#include "app/config/challenge/HuntingRules.h"
#include "app/config/challenge/TowerRules.h"

using namespace game;

TEST(Eden, GatesOpenOneAfterAnotherAndByLevel) {
    Tables tables;
    tables.put<EdenRow>({{.ID = 1, .Eden_ID = 640010001, .Stage_ID = 50950001},
                         {.ID = 2, .Eden_ID = 640010002, .Stage_ID = 50950002},
                         {.ID = 3, .Eden_ID = 640010003, .Stage_ID = 50950003}});
    tables.put<StageRow>({{.Stage_ID = 50950001, .Open_Con = {.level = 10}},
                          {.Stage_ID = 50950002, .Open_Con = {.level = 20}},
                          {.Stage_ID = 50950003}});
    // A gate needs both the one before it cleared and the level of its stage. Gate 2 stays locked
    // at level 99 because nothing has been cleared. The third gate's stage names no level, which
    // means that it never opens.
    EXPECT_EQ(gateState(tables, 640010001, 0, 9), GateState::LOCKED);
    EXPECT_EQ(gateState(tables, 640010001, 0, 10), GateState::OPEN);
    EXPECT_EQ(gateState(tables, 640010001, 1, 10), GateState::CLEARED);
    EXPECT_EQ(gateState(tables, 640010002, 0, 99), GateState::LOCKED);
    EXPECT_EQ(gateState(tables, 640010003, 2, 99), GateState::NEVER);
    // The kind of cat and the difficulty are read from the ID: 64003 and 0010 give RUN and 10.
    EXPECT_EQ(catOfGate(640030010), CatType::RUN);
    EXPECT_EQ(difficultyOfGate(640030010), 10);
}

TEST(Eden, TheCounterShowsTheLastStepButFoodAddsUp) {
    Tables tables;
    // Coin rows hold the whole reward up to that step, so damage far beyond 68000 pays 20000 and
    // not 30000. The row of the other gate must not be picked up.
    tables.put<CatOrunRewardRow>({{{1, 640010001, 34000}, 10000},
                                  {{2, 640010001, 68000}, 20000},
                                  {{3, 640010002, 50000}, 99999}});
    tables.put<CatRunRewardRow>({{{1, 640030001, 17500}, {{161020009, 1}}},
                                 {{2, 640030001, 20000}, {}},
                                 {{3, 640030001, 35000}, {{161020009, 1}}}});
    const std::pair<int64_t, int64_t> coins[] = {{33999, 0}, {34000, 10000}, {9'000'000, 20000}};
    for (const auto& [damage, reward] : coins)
        EXPECT_EQ(catReward(tables, 640010001, damage), reward) << damage;
    // Food is given per step, so 40000 passes three steps and collects 1 + 0 + 1.
    EXPECT_EQ(catReward(tables, 640030001, 40000), 2);
    EXPECT_EQ(fullCatDamage(tables, 640010001), 68000);
    // A gate without reward rows has no full damage, and 0 stands for that.
    EXPECT_EQ(fullCatDamage(tables, 640020001), 0);
}

TEST(Eden, TheCatLabSellsNewStagesInSteps) {
    Tables tables;
    // The first number of a step is the count at which it ends: 20 before the second refresh, 50
    // from 2 up to 4, and nothing for sale from 5.
    tables.put<Const>({{.CAT_LAB_REFRESH_DIAMOND = {{2, 20}, {5, 50}}}});
    EXPECT_EQ(catLabRefreshPrice(tables, 1), 20);
    EXPECT_EQ(catLabRefreshPrice(tables, 2), 50);
    EXPECT_EQ(catLabRefreshPrice(tables, 5), std::nullopt);
}

TEST(Tower, FloorsFollowOneAnotherThroughAllDifficulties) {
    Tables tables;
    tables.put<Difficult_towerRow>({{.ID = 590000001, .Condition = 1, .Floor = "10F"},
                                    {.ID = 590000002, .Condition = 25, .Floor = "15F"},
                                    {.ID = 590000003, .Condition = 25, .Floor = "20F"}});
    EXPECT_EQ(towerStage(tables, 1, 1), 50980001);
    // Floors are numbered through, and their count is read from texts such as "10F". The third
    // tower starts after 10 + 15 floors, at 26.
    EXPECT_EQ(towerStage(tables, 3, 1), 50980026);
    EXPECT_EQ(highestOpenTower(tables, 24, {1}), 1);
    // The level alone is not enough: the second tower also needs the first one cleared.
    EXPECT_EQ(highestOpenTower(tables, 25, {}), 1);
    EXPECT_EQ(highestOpenTower(tables, 25, {1}), 2);
    EXPECT_EQ(highestOpenTower(tables, 99, {1, 2, 3}), 3);
}

TEST(DevilTrials, ARankOutOfAllBracketsCountsAsTheLast) {
    Tables tables;
    // A single number reaches from the top down to that rank, and -1 leaves the bracket open. Rank
    // 0 fits no bracket and gets the last row, so there is a row for it too.
    tables.put<PVE_Damage_PaimingRow>({{.ID = 1, .Paiming = {10}},
                                       {.ID = 2, .Paiming = {11, 50}},
                                       {.ID = 3, .Paiming = {51, -1}}});
    const std::pair<int, int> ranks[] = {{10, 1}, {11, 2}, {50, 2}, {51, 3}, {20000, 3}, {0, 3}};
    for (const auto& [rank, row] : ranks) EXPECT_EQ(trialRankReward(tables, rank).ID, row) << rank;
}

TEST(DevilTrials, TheMarkerMovesBetweenEquallySpacedRungs) {
    Tables tables;
    std::vector<PVE_Damage_RewardRow> rows;
    for (const int damage : {0, 5000, 10000, 15000, 25000, 35000, 85000, 105000, 115000})
        rows.push_back({.ID = int(rows.size()) + 1, .Difficult = 1, .DAMAGE = damage});
    // The reward columns are kept per stage; only stage 7 is filled here, and stage 1 gives an
    // empty reward.
    rows.back().Stage7 = {161020008, 5};
    tables.put(rows);
    const auto ladder = trialLadder(tables, 1);
    // Nine rungs make eight equal gaps, whatever the damage between them. 12500 is halfway between
    // the third and fourth rung, so (2 + 0.5) / 8 = 0.3125.
    EXPECT_EQ(ladderProgress(ladder, 12500), 0.3125);
    EXPECT_EQ(ladderProgress(ladder, 115000), 1);
    EXPECT_EQ(ladderProgress(ladder, 0), 0);
    EXPECT_EQ(trialReward(*ladder.back(), 7), (ItemCount{161020008, 5}));
    EXPECT_EQ(trialReward(*ladder.back(), 1), ItemCount());
    EXPECT_TRUE(trialLadder(tables, 2).empty());
}

TEST(GroupBattle, TheFirstWinsOfADayCountDoubleAndTheSixthNothing) {
    const Team_WarRow battle{.win_lost = {{164020001, 15}, {164020001, 5}}};
    // The first number counts the wins before this one. The first entry of win_lost, 15, is the
    // score for winning; it doubles for the first two wins and falls to 0 after five.
    const std::pair<int, int> wins[] = {{0, 30}, {1, 30}, {2, 15}, {4, 15}, {5, 0}};
    for (const auto& [before, score] : wins) EXPECT_EQ(groupBattleScore(battle, before), score);
}

TEST(Hunting, ALevelWithoutRewardsPromisesThoseOfTheNext) {
    Tables tables;
    tables.put<Stage_LeyuanRow>({{{.Stage_ID = 830010001}},
                                 {{.Stage_ID = 830010002, .Show_Drop = {{161020008, 50000}}}},
                                 {{.Stage_ID = 830010003}}});
    // The search goes past the current level to the next with something to show. From the last
    // level there is none, and the row is null, so callers must check it before reading.
    EXPECT_EQ(nextHuntingReward(tables, 1).first, 2);
    EXPECT_EQ(nextHuntingReward(tables, 1).second->Show_Drop[0].count, 50000);
    EXPECT_EQ(nextHuntingReward(tables, 3).second, nullptr);
}
