/*
 * Prices the levels of a skill and plans how many of them one long press buys. The planner starts
 * from the skill's level and goes on until the wish, the coins, the pages, the owner's level or
 * the table ends it. Its answer has three parts, the levels, the coins and the reason for
 * stopping, and the cases vary one limit at a time.
 */
#include <gtest/gtest.h>

#include "app/config/heroes/growth/SkillUpgradeRules.h"

using namespace game;

namespace {

/// Levels 1 to 5 cost 500, 550 … 700 coins and one to five of an item.
Tables prices() {
    std::vector<Skill_UpgradeRow> rows;
    for (int level = 1; level <= 5; ++level)
        rows.push_back({6600001 + 100 * level, 450 + 50 * level, {7, level}});
    Tables tables;
    tables.put(rows);
    return tables;
}

constexpr UpgradeCost PLAIN{1, false}, DOUBLED{1, true};

}  // namespace

TEST(SkillUpgradeRules, PricesRiseWithTheLevelAndCanBeDoubled) {
    const Tables tables = prices();
    EXPECT_EQ(getSkillMaxLvl(tables, 1), 5);
    EXPECT_EQ(getSkillMaxLvl(tables, 2), 0);
    EXPECT_EQ(skillPrice(tables, PLAIN, 1), 500);
    EXPECT_EQ(skillPrice(tables, DOUBLED, 2), 1100);
    EXPECT_EQ(skillPrice(tables, PLAIN, 6), 0);
    EXPECT_EQ(skillCoinsSpent(tables, PLAIN, 1), 0);
    // A skill starts at level 1, so being at 3 has cost two steps: (500 + 550) * 2.
    EXPECT_EQ(skillCoinsSpent(tables, DOUBLED, 3), 2100);
}

TEST(SkillUpgradeRules, HoldingTheButtonBuysAsManyLevelsAsThereAreReasonsFor) {
    struct Case {
        const char* what;
        SkillWish wish;
        int levels;
        int64_t coins;
        SkillPlan::Stop stop;
    };
    const Tables tables = prices();
    for (const Case& c : {
             // 1700 coins pay for 500 + 550 + 600, yet the plan tells 2300: the price of the step
             // that could not be paid is included. It does so when the owner's level or the pages
             // end the plan too, but not when the wish is fulfilled. A reason is told just when no
             // level can be bought. Empty pages set no limit, unlike 0, and 5 pages cover 1 + 2
             // but not 3 more.
             Case{"three can be paid", {1, 9, 10, 1700, {}}, 3, 2300, SkillPlan::NONE},
             Case{"no coins", {1, 9, 10, 499, {}}, 0, 500, SkillPlan::COINS},
             Case{"its owner is one ahead", {2, 3, 10, 9999, {}}, 1, 1150, SkillPlan::NONE},
             Case{"its owner is no further", {3, 3, 10, 9999, {}}, 0, 600, SkillPlan::CHARACTER},
             Case{"at the top", {5, 9, 10, 9999, {}}, 0, 0, SkillPlan::TOP},
             Case{"as many as wished", {1, 9, 2, 9999, {}}, 2, 1050, SkillPlan::NONE},
             Case{"pages for two", {1, 9, 10, 9999, 5}, 2, 1650, SkillPlan::NONE},
             Case{"no pages", {1, 9, 10, 9999, 0}, 0, 500, SkillPlan::MATERIAL},
         }) {
        const SkillPlan plan = planSkill(tables, PLAIN, c.wish);
        EXPECT_EQ(plan.levels, c.levels) << c.what;
        EXPECT_EQ(plan.coins, c.coins) << c.what;
        EXPECT_EQ(plan.stop, c.stop) << c.what;
    }
}
