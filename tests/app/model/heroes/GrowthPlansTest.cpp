/*
 * Checks how many levels a pet can buy and how many steps of awakening its chips allow, both
 * worked out from small tables without a player. The level cases give a pet, its leader and a
 * pool, and expect a cost, or the reason for stopping when nothing can be bought.
 */
#include <gtest/gtest.h>

#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/Exp.h"
#include "app/config/table/Tables.h"
#include "app/model/heroes/GrowthPlans.h"

namespace game {

namespace {

constexpr int64_t PET = 7, BEST_PET = 8;

/// Level n takes n hundred points, before and after a rebirth; levels 6 to 98 are left out.
Tables smallTables() {
    Tables tables;
    tables.put<CharacterRow>(
        {{.ID = PET, .Qualifications = 13}, {.ID = BEST_PET, .Qualifications = 20}});
    const auto curve = [&]<class Row>(Row row) {
        std::vector<Row> rows;
        for (const int level : {1, 2, 3, 4, 5, 99, 100}) {
            // 130000 goes with PET's Qualifications of 13; BEST_PET, with 20, gets no curve here.
            row.ID = Row::FIRST_KEY + 130000 + level;
            row.NEXT_LEVEL = 100 * level;
            rows.push_back(row);
        }
        tables.put(rows);
    };
    curve(BaoBao_ExpRow{});
    curve(Zhuan_PetExpRow{});
    return tables;
}

CharacterRecord at(int level, int64_t exp = 0) {
    // Levels above 100 mean a rebirth: 102 becomes level 100 with a reincarnat_lev of 2.
    CharacterRecord hero{.id = PET, .level = std::min(level, 100), .exp = exp};
    if (level > 100) hero.reincarnat_lev = {level - 100};
    return hero;
}

TEST(GrowthPlans, APetBuysWholeLevelsUpToItsLeader) {
    // Costs follow from the table. From level 1 with 30 points, two levels take 100 + 200 - 30 =
    // 270. At the leader's level the pet is filled to one point short: 200 - 50 - 1 = 149. A pool
    // of 599 pays 100 + 200, as the third level would need 600 in all.
    const struct {
        const char* what;
        CharacterRecord pet;
        int leader, pool, levels;
        int64_t cost;
        LevelPlan::Stop stop = LevelPlan::NONE;
    } CASES[] = {
        {"its own experience counts once", at(1, 30), 50, 9999, 2, 270},
        {"the pool pays two of four", at(1), 50, 599, 4, 300},
        {"no part of a level", at(2), 50, 199, 1, 0, LevelPlan::POOL},
        {"filled at the cap", at(2, 50), 2, 9999, 1, 149},
        {"into the cap", at(1), 2, 9999, 10, 299},
        {"full at the cap", at(2, 199), 2, 9999, 1, 0, LevelPlan::LEADER_LEVEL},
        {"above the cap", at(3), 2, 9999, 1, 0, LevelPlan::LEADER_LEVEL},
        {"a reborn leader holds no first life back", at(3), 101, 9999, 1, 300},
        {"but a second one", at(102), 102, 9999, 4, 199},
        {"to the table's end", at(5), 50, 9999, 4, 500},
        {"beyond it", at(6), 50, 9999, 1, 0, LevelPlan::TOP},
        {"into level 100, where nothing is left to buy", at(99), 100, 99999, 10, 9900},
    };
    const Tables tables = smallTables();
    for (const auto& each : CASES) {
        const LevelPlan plan =
            planPetLevels(tables, each.pet, at(each.leader), each.pool, each.levels);
        EXPECT_EQ(plan.cost, each.cost) << each.what;
        EXPECT_EQ(plan.stop, each.stop) << each.what;
    }
}

TEST(GrowthPlans, AwakeningEndsWithTheChipsOrAtTheTopOfTheAptitude) {
    Tables tables = smallTables();
    tables.put<Const>({Const{}});
    // Kinds count from 1, so kind 2 stands at 198 and has two steps to PET's top of 200, where
    // kind 3 already is. Kind 4 holds -1 and gets none, and 0 and 5 lie outside the list.
    CharacterRecord hero{.id = PET, .awakedata = {0, 198, 200, -1}};
    EXPECT_EQ(planAwakening(tables, hero, 1, 99, 5), 5);
    EXPECT_EQ(planAwakening(tables, hero, 1, 7, 5), 1);
    EXPECT_EQ(planAwakening(tables, hero, 2, 99, 5), 2);
    for (const int kind : {0, 3, 4, 5})
        EXPECT_EQ(planAwakening(tables, hero, kind, 99, 5), 0) << kind;
    hero.id = BEST_PET;
    EXPECT_EQ(planAwakening(tables, hero, 3, 99, 5), 5);
}

}  // namespace

}  // namespace game
