/*
 * Checks how attributes are stored, how they are turned into a power, and how a monster's row
 * becomes such attributes. The power tests put one derate row into tables of their own and compare
 * calc_power_by_atrib_list with numbers worked out by hand, for a basic unit plus a few extra
 * ratings. The monster tests build on the same fixture and the same tables, adding characters and
 * monsters, because get_monster_attrib looks up both rows and then rates the resulting list with
 * that same formula.
 */
#include <gmock/gmock.h>

#include "app/combat/CombatError.h"
#include "app/combat/attributes/MonsterAttrib.h"
#include "app/combat/attributes/Power.h"
#include "app/config/battle/Damage_Derate.h"
#include "app/config/battle/Monster.h"
#include "app/config/heroes/Character.h"

using namespace game;
using namespace game::combat;
using A = Attrib;

// An attribute that was never set reads as 0, and add_attrib returns the new sum: 1.5, then 3.5.
TEST(AttrList, KeepsAttributesAndNothingElse) {
    AttrList list;
    EXPECT_EQ(list.get_attrib(A::HIT), 0);
    for (const int id : {A::STR, A::ATTRIB_MAG_UP, A::MONSTER_SP_GAIN, A::MONSTER_STAR}) {
        EXPECT_EQ(list.add_attrib(id, 1.5), 1.5) << id;
        EXPECT_EQ(list.add_attrib(id, 2), 3.5) << id;
    }
    const AttrList before = list;
    // Numbers that belong to no attribute are ignored when written and read as 0. The comparison
    // with the copy shows that nothing landed on a neighbour either.
    for (const int id : {-1, 0, 117, 118, 999, 10002}) {
        list.set_attrib(id, 7);
        EXPECT_EQ(list[id], 0) << id;
    }
    EXPECT_EQ(list, before);
}

namespace {

class PowerTest : public testing::Test {
protected:
    PowerTest() { tables.put<Damage_DerateRow>({{1, 22500, 20}}); }

    /// Of somebody with 100 attack and 1000 life.
    Power with(std::vector<AttrAmount> more) const {
        // The extra amounts are added to the basic ones, so -100 PHYATT leaves no attack at all.
        AttrList list{{A::PHYATT, 100}, {A::MAXHP, 1000}};
        list.add(more);
        return calc_power_by_atrib_list(tables, list);
    }

    Tables tables;
};

// The power is the root of attack × (life + defence) × factor: 100 × 1000 × 0.23909 gives 154.63.
// Both kinds of attack are summed, so 300 more make it four times the attack and twice the power.
// The armoured unit has 1000 + 90000 in place of its life, and its factor is doubled.
TEST_F(PowerTest, IsTheRootOfAttackAndLife) {
    EXPECT_NEAR(with({}).factor, 0.23909, 1e-5);
    EXPECT_NEAR(with({}).power, 154.63, 0.01);
    EXPECT_NEAR(with({{A::MAGATT, 300}}).power, 309.25, 0.01);
    EXPECT_EQ(with({{A::PHYATT, -100}}).power, 0);
    const Power armoured = with({{A::PHYDEF, 85000}, {A::MAGDEF, 85000}});
    EXPECT_EQ(armoured.defence, 90000);
    EXPECT_NEAR(armoured.power, 2086.02, 0.01);
}

// Criticals and defences are averaged over both kinds: 85000 PHYDEF halves physical damage alone,
// so 0.75 gets through and the factor grows by 1 / 0.75. Penetration counts twice: 42500 gives 1 +
// 85000 / 170000. Dodge divides by 1 - 40 / 200, resistance to criticals by 1 - 140 / 280. HIT is
// added to a base of 95 and stops at 100, so 20 gives no more than 100 / 95.
TEST_F(PowerTest, EveryRatingMultipliesTheFactor) {
    const std::pair<std::vector<AttrAmount>, double> cases[] = {
        {{{A::PHYCRI, 10}, {A::MAGCRI, 30}}, 1.2},
        {{{A::PHYCRI, 40}, {A::CRIFORCE, 50}}, 1.4},
        {{{A::PHYDEF, 85000}}, 2 / 1.5},
        {{{A::BLOCK, 42500}}, 1.5},
        {{{A::MAGPEN, 127500}}, 1.75},
        {{{A::DODGE, 40}}, 1.25},
        {{{A::PHY_ANTICRI, 140}}, 2},
        {{{A::MAG_ANTICRI, 80}}, 1.4},
        {{{A::HIT, 1.9}}, 1.02},
        {{{A::HIT, 20}}, 1 / 0.95},
        {{{A::HIT, -19}}, 0.8},
    };
    for (const auto& [ratings, times] : cases)
        EXPECT_NEAR(with(ratings).factor / with({}).factor, times, 1e-9) << ratings[0].id;
}

TEST_F(PowerTest, RatingsBeyondReasonGiveNone) {
    // These reach or pass the point where a divisor becomes zero, such as 200 DODGE or 280
    // MAG_ANTICRI, or a product negative. DODGE and PHY_ANTICRI at 300 come together because two
    // negative terms would multiply to a positive one, so each has to be checked by itself.
    const std::vector<AttrAmount> cases[] = {
        {{A::DODGE, 200}},       {{A::DODGE, 300}, {A::PHY_ANTICRI, 300}},
        {{A::MAG_ANTICRI, 280}}, {{A::HIT, -200}},
        {{A::BLOCK, -42500}},    {{A::MAXHP, -2000}},
    };
    for (const auto& ratings : cases) EXPECT_EQ(with(ratings).power, 0) << ratings[0].id;
}

class MonsterAttribTest : public PowerTest {
protected:
    // The numbers are the IDs of the rows made below. BODILESS points to character 30, which has
    // no row.
    enum : int64_t { BRUTE = 1, WITCH, BODILESS };

    MonsterAttribTest() {
        tables.put<CharacterRow>(
            {{.ID = 10, .Att_Dis = 80}, {.ID = 20, .Att_Type = AttackKind::MAGICAL_LANE}});
        // All three monsters have the same numbers, so any difference between their attributes
        // comes from their characters.
        std::vector<MonsterRow> rows(3, {.Att_SP = 4000,
                                         .Move_SP = 250,
                                         .HP = 5000,
                                         .Physics_At = 300,
                                         .Magic_At = 400,
                                         .Physics_Def = 50,
                                         .Magic_Def = 60,
                                         .Physics_Reduction = 5,
                                         .Magic_Reduction = 6,
                                         .Physics_Through = 11,
                                         .Magic_Through = 12,
                                         .Hit = 3,
                                         .Dodge = 30,
                                         .Crit = 8,
                                         .Crit_Power = 9,
                                         .Qualifications = 13,
                                         .K_Base = {1, 0, 0, 0, 0, 0, 0, 0, 2, 4},
                                         .SP_POWER = 82});
        for (int i = 0; i < 3; ++i) {
            rows[i].ID = i + 1;
            rows[i].C_ID = 10 * (i + 1);
        }
        tables.put(std::move(rows));
    }

    AttrList of(int64_t monster, std::vector<double> aid = {}) const {
        return get_monster_attrib(tables, monster, aid).attrib_list;
    }
};

TEST_F(MonsterAttribTest, TheRowsNumbersAreTheBattlesButForTheOtherKindOfAttack) {
    // Defence and mitigation are taken for both kinds. SP_POWER is a percentage, so 82 becomes
    // 0.82, and the first and the last two entries of K_Base end up as the three ANTI attributes.
    const AttrList both{{A::MAXHP, 5000},     {A::PHYDEF, 50},      {A::MAGDEF, 60},
                        {A::PHYMIT, 5},       {A::MAGMIT, 6},       {A::HIT, 3},
                        {A::DODGE, 30},       {A::CRIFORCE, 9},     {A::ATTSPEED, 4000},
                        {A::MOVESPEED, 250},  {A::NATURAL, 13},     {A::ANTI_TIAOXIN, 1},
                        {A::ANTI_SHIMING, 2}, {A::ANTI_MOVE_SP, 4}, {A::MONSTER_SP_GAIN, 0.82}};
    // Attack, penetration and criticals are taken for the character's own kind alone. The lists
    // are compared whole, so a leftover of the other kind would fail too.
    AttrList brute{{A::PHYATT, 300}, {A::BLOCK, 11}, {A::PHYCRI, 8}, {A::ATTRANGE, 80}};
    AttrList witch{{A::MAGATT, 400}, {A::MAGPEN, 12}, {A::MAGCRI, 8}};
    EXPECT_EQ(of(BRUTE), brute += both);
    EXPECT_EQ(of(WITCH), witch += both);
    EXPECT_EQ(get_monster_attrib(tables, WITCH).conf->ID, WITCH);
}

TEST_F(MonsterAttribTest, AStageScalesSomeAndReplacesOthers) {
    // The first three scale life, physical and magical attack in percent, the next two replace the
    // mitigations, then come attack speed and SP gain in percent, and the stars. Thus 1% leaves 50
    // of the 5000 life, and the zeros leave both mitigations as they were.
    const std::vector<double> aid{1, 1, 1, 0, 0, 100, 100, 7, 30762};
    AttrList weak = of(BRUTE);
    weak.set_attrib(A::MAXHP, 50);
    weak.set_attrib(A::PHYATT, 3);
    weak.set_attrib(A::MONSTER_STAR, 7);
    EXPECT_EQ(of(BRUTE, aid), weak);
    // The power is worked out after the stage's changes, not from the plain row.
    EXPECT_EQ(get_monster_attrib(tables, BRUTE, aid).power,
              calc_power_by_atrib_list(tables, weak).power);

    // Zero or less leaves the row's number alone, so -5 keeps the 5000 life. A list may also end
    // early, as this one does before the stars.
    const AttrList witch = of(WITCH, {-5, 0, 250, 20, 30, 50, 200});
    for (const auto& [id, value] : std::vector<AttrAmount>{{A::MAXHP, 5000},
                                                           {A::MAGATT, 1000},
                                                           {A::PHYMIT, 20},
                                                           {A::MAGMIT, 30},
                                                           {A::ATTSPEED, 2000},
                                                           {A::MONSTER_SP_GAIN, 1.64}})
        EXPECT_DOUBLE_EQ(witch[id], value) << id;
}

TEST_F(MonsterAttribTest, NamesTheRowThatIsMissing) {
    using testing::StrEq, testing::ThrowsMessage;
    EXPECT_THAT([&] { of(9); }, ThrowsMessage<CombatError>(StrEq("monster 9 not find")));
    // This monster is found and its character isn't, so the message names the second lookup.
    EXPECT_THAT([&] { of(BODILESS); }, ThrowsMessage<CombatError>(StrEq("Character 30 not find")));
}

}  // namespace
