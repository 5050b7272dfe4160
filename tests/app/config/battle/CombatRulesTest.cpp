/*
 * Checks how ratings and defence turn into effect and how long a round lasts. Both curves are sums
 * over stretches with a rate each, read from table rows, and results are compared within a small
 * tolerance because the rates are fractions.
 */
#include <gtest/gtest.h>

#include "app/config/battle/CombatRules.h"
#include "app/config/battle/Damage_Derate.h"
#include "app/config/battle/Time.h"
#include "app/config/heroes/growth/Nature.h"

using namespace game;

TEST(CombatRules, RatingsFollowTheCurveAndStayAtItsEnd) {
    Tables tables;
    // A row gives the first rating of a stretch and the gain per point in it. Rating 10 is 4 *
    // 0.25 + 6 / 6 = 2. From 20 on the rate is 0, so the curve stays at 3. Negative ratings mirror
    // the curve.
    tables.put<NatureRow>({{1, 1, 0.25}, {2, 5, 1 / 6.0}, {3, 11, 1 / 9.0}, {4, 20, 0}});
    for (const auto& [rating, points] : std::vector<std::pair<double, double>>{
             {0, 0}, {2, 0.5}, {4, 1}, {10, 2}, {19, 3}, {100000, 3}, {-4, -1}})
        EXPECT_NEAR(calc_nature(tables, rating), points, 1e-9) << rating;
}

TEST(CombatRules, DefenceHoldsOffLessAndLess) {
    Tables tables;
    // Here a row gives the end of its stretch and a rate in percent: 750 holds off 500 * 20% + 250
    // * 10% = 125. Past the last end nothing is added. Negative defence keeps the first rate
    // throughout, so -1000 gives -200 rather than -150.
    tables.put<Damage_DerateRow>({{1, 500, 20}, {2, 1000, 10}});
    for (const auto& [defence, held] : std::vector<std::pair<double, double>>{
             {0, 0}, {500, 100}, {750, 125}, {30000, 150}, {-1000, -200}})
        EXPECT_NEAR(calc_k(tables, defence), held, 1e-9) << defence;
    // An end of 0 leaves the stretch open: 100 + 1000 * 10% = 200.
    tables.put<Damage_DerateRow>({{1, 500, 20}, {2, 0, 10}});
    EXPECT_NEAR(calc_k(tables, 1500), 200, 1e-9) << "the last stretch has no end";
}

TEST(CombatRules, MostBattlesGetTheUsualTime) {
    Tables tables;
    // 90 is the usual time and also the fallback, so a missing row does not leave a battle without
    // a limit.
    tables.put<TimeRow>({{6, 60}});
    EXPECT_EQ(roundTime(tables, BattleType::DEVIL_TRIALS), 60);
    EXPECT_EQ(roundTime(tables, BattleType::CAT_DIAMOND), 90);
    EXPECT_EQ(roundTime(tables, BattleType::PVE), 90) << "its row is missing";
}
