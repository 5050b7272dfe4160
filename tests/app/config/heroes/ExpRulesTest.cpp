/*
 * Converts between total experience and level for the leader and for pets, and checks how much of
 * a gain is accepted. The fixture holds curves of two or three rows, short enough to add up by
 * hand. Levels above 100 belong to a rebirth and read a second table, whose rows are counted from
 * 1 again. Pets also depend on their aptitude and on the leader's level.
 */
#include <gtest/gtest.h>

#include "app/config/heroes/growth/ExpRules.h"

using namespace game;

namespace {

/// Short curves: the leader's before and after a rebirth, and those of two aptitudes of pets.
struct ExpRules : testing::Test {
    Tables tables;
    ExpRules() {
        // The numbers are the level, what it needs and the total once it is full. A need of 0 ends
        // the curve.
        tables.put<Player_ExpRow>({{{1, 6, 6}}, {{2, 6, 12}}, {{3, 0, 12}}});
        tables.put<Zhuan_ExpRow>({{{{1, 3500, 3500}}}, {{{2, 0, 3500}}}});
        tables.put<BaoBao_ExpRow>(
            {pet<BaoBao_ExpRow>(10, 1, 20, 20), pet<BaoBao_ExpRow>(10, 2, 40, 60),
             pet<BaoBao_ExpRow>(13, 1, 90, 90), pet<BaoBao_ExpRow>(13, 2, 100, 190)});
        Zhuan_PetExpRow reborn;
        // pet() returns the base type, so just that part is assigned; the template argument gives
        // the key its place in the rebirth table.
        static_cast<BaoBao_ExpRow&>(reborn) = pet<Zhuan_PetExpRow>(13, 1, 70, 70);
        tables.put<Zhuan_PetExpRow>({reborn});
    }
    template <class Row>
    static BaoBao_ExpRow pet(int aptitude, int level, int next, int total) {
        BaoBao_ExpRow row;
        row.ID = Row::FIRST_KEY + aptitude * 10000 + level;
        row.LEVEL = level;
        row.NEXT_LEVEL = next;
        row.TOTAL = total;
        row.Qualifications = aptitude;
        return row;
    }
};

}  // namespace

TEST_F(ExpRules, TheLeadersLevelFollowsFromExperienceAndBack) {
    EXPECT_EQ(getPlayerTotalExp(tables, 1, 5), 5);
    EXPECT_EQ(getPlayerTotalExp(tables, 2, 0), 6);
    EXPECT_EQ(getPlayerTotalExp(tables, 101, 40), 40) << "a rebirth starts anew";
    EXPECT_EQ(getPlayerTotalExp(tables, 102, 1), 3501);

    EXPECT_EQ(getPlayerLvAndExp(tables, 5, 0), (LevelAndExp{1, 5}));
    EXPECT_EQ(getPlayerLvAndExp(tables, 6, 0), (LevelAndExp{2, 0}));
    // The curve holds 12, so the level jumps to 100 and the 8 left over are kept.
    EXPECT_EQ(getPlayerLvAndExp(tables, 20, 0), (LevelAndExp{100, 8})) << "past the last row";
    EXPECT_EQ(getPlayerLvAndExp(tables, 3499, 1), (LevelAndExp{101, 3499}));
    EXPECT_EQ(getPlayerLvAndExp(tables, 4000, 1), (LevelAndExp{200, 500}));

    EXPECT_EQ(getPlayerUpExp(tables, 101).NEXT_LEVEL, 3500);
    EXPECT_EQ(getPlayerUpExp(tables, 50).NEXT_LEVEL, 0) << "no row";
}

TEST_F(ExpRules, NobodyIsAboveTheLastLevelWhereverTheCurveEnds) {
    std::vector<Player_ExpRow> curve;
    for (int level = 1; level <= 110; ++level) curve.push_back({{level, 10, 10 * level}});
    tables.put<Player_ExpRow>(curve);
    // Level 100 begins at 990, so 999 leaves 9. Once its own 10 are full, the rest counts from
    // 1000, which is why 1005 leaves 5 and not 15.
    EXPECT_EQ(getPlayerLvAndExp(tables, 999, 0), (LevelAndExp{100, 9}));
    EXPECT_EQ(getPlayerLvAndExp(tables, 1005, 0), (LevelAndExp{100, 5}));
}

TEST_F(ExpRules, WhatIsBeyondTheLastLevelIsNotTaken) {
    EXPECT_EQ(takePlayerExp(tables, {1, 4}, 5), (ExpTaken{{2, 3}, 5}));
    // From 4 into level 1, 8 more reach the total of 12; the other 42 are refused.
    EXPECT_EQ(takePlayerExp(tables, {1, 4}, 50), (ExpTaken{{3, 0}, 8})) << "the curve ends";
    EXPECT_EQ(takePlayerExp(tables, {101, 0}, 3500), (ExpTaken{{102, 0}, 3500}));

    EXPECT_EQ(takePetExp(tables, {1, 0}, 95, 13, 2), (ExpTaken{{2, 5}, 95}));
    // The leader is at level 2, so the pet stops one short of the 100 that would lift it to 3: 90
    // + 99 = 189 are taken.
    EXPECT_EQ(takePetExp(tables, {1, 0}, 500, 13, 2), (ExpTaken{{2, 99}, 189}));
    EXPECT_EQ(takePetExp(tables, {2, 99}, 500, 13, 2), (ExpTaken{{2, 99}, 0}));
    EXPECT_EQ(takePetExp(tables, {2, 0}, 500, 13, 1), (ExpTaken{{2, 0}, 0})) << "above the leader";
}

TEST_F(ExpRules, PetsOfEachAptitudeHaveACurveOfTheirOwn) {
    EXPECT_EQ(getPetTotalExp(tables, 1, 7, 13), 7);
    EXPECT_EQ(getPetTotalExp(tables, 2, 7, 13), 97);
    EXPECT_EQ(getPetTotalExp(tables, 101, 7, 13), 7);
    EXPECT_EQ(getPetLvAndExp(tables, 89, 13, 1), (LevelAndExp{1, 89}));
    // The same 89 fill both rows of aptitude 10, which end at 60, and leave 29.
    EXPECT_EQ(getPetLvAndExp(tables, 89, 10, 1), (LevelAndExp{100, 29}));
    // The last argument chooses the curve: with 150 it is the rebirth's, where 69 is one short of
    // 70.
    EXPECT_EQ(getPetLvAndExp(tables, 69, 13, 150), (LevelAndExp{101, 69}));
    EXPECT_EQ(getPetUpExp(tables, 101, 13).NEXT_LEVEL, 70);
    EXPECT_EQ(getExpCfg(tables, 13, 3, 0), nullptr) << "no further level";
}
