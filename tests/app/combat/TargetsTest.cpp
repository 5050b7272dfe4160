// Whom units and skills choose, and how units get there.
#include "app/combat/Sparring.h"

namespace game::combat {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

using Walking = Sparring;

// An enemy's x is counted back from 960 while its y stays that of the lane, so 203 stands at 960 -
// 255 = 705.
TEST(Field, SlotsStandInLanesAndEnemiesMirrored) {
    EXPECT_EQ(homeOf(105), (Point{123, 317}));
    EXPECT_EQ(homeOf(203), (Point{960 - 255, 181}));
    EXPECT_EQ(homeOf(213), (Point{960, 181}));
    EXPECT_EQ(laneOf(20), 3);
    EXPECT_EQ(guidAt(10, 2), 110);
    EXPECT_EQ(guidAt(20, 2), 310);
}

TEST_F(Walking, EndsWhereTheTargetIsInRangeAndIsRecordedInWholeNumbers) {
    Unit& walker = monster(108, {NORMAL}, {{Attrib::ATTRANGE, 30}, {Attrib::MOVESPEED, 150}});
    walker.bind(screen);
    monster(201);
    run(STEP);
    // At 150 a second a step of 0.125 s covers 18.75, which takes -32 to -13.25; the record holds
    // -14, rounded down.
    EXPECT_THAT(recorded<act::Move>(108), ElementsAre(act::Move{-32, -14, 317, 43, 317}));
    run(5);
    // The walker stops once the gap between the bodies equals its range: 610 less half of each
    // body, 20 + 20, less the range of 30 is 540.
    EXPECT_EQ(walker.position(), (Point{610 - 40 - 30, 317}));
    EXPECT_EQ(screen.place, walker.position());
    EXPECT_EQ(timesOf<act::Idle>(108), timesOf<act::Skill>(108));
    EXPECT_THAT(recorded<act::Target>(108), ElementsAre(act::Target{201}));
}

TEST_F(Walking, WhoIsBoundToALaneGoesNoFurtherThanTheMiddleOne) {
    nextMonster.Att_Type = AttackKind::MAGICAL_LANE;
    Unit &middle = monster(101), &outer = monster(102), &opposite = monster(103);
    // A change to nextMonster holds for every unit made after it, so both 203 and 205 are idle and
    // stay where they entered.
    nextMonster.AI_Type = AiType::IDLE;
    monster(203, {NORMAL});
    run(2);
    EXPECT_EQ(middle.position(), middle.home());
    EXPECT_EQ(outer.position(), (Point{outer.home().x, 249}));
    EXPECT_EQ(opposite.position(), opposite.home());
    EXPECT_THAT(skillsOf(203), IsEmpty()) << "an idle unit does nothing";

    // With only 203 to fight, in the lane at 181, 102 left 317 and halted at 249. Now that 205
    // stands at 317, it changes its target and walks back home.
    monster(205);
    run(2);
    EXPECT_THAT(recorded<act::Target>(102), ElementsAre(act::Target{203}, act::Target{205}));
    EXPECT_EQ(outer.position(), outer.home());
}

TEST_F(Walking, TheNearestIsChosenAndOfEqualsTheFirst) {
    Unit &unit = monster(101), &first = monster(203), &second = monster(202);
    unit.bind(screen);
    // Both enemies are now equally far away. The one that entered first wins, although its guid is
    // the greater.
    second.place(first.position());
    run(STEP);
    EXPECT_EQ(unit.targeting.target(), &first);

    // This is 10 to the left of 101, while 203 is 355 to the right. A target already held gives
    // way to a nearer one, and the unit has to turn.
    second.place({340, 0});
    run(STEP);
    EXPECT_EQ(unit.targeting.target(), &second);
    EXPECT_THAT(recorded<act::Flip>(101), ElementsAre(act::Flip{Facing::LEFT}));
    EXPECT_THAT(screen.seen, Contains("turn left"));
}

/// The caster is 101 at x 350 in the middle lane, and all bodies are 40 wide.
struct Ranges : Sparring {
    // Writes the range into the row first and then builds a new Skill from it, so that each call
    // tests the range it was given.
    std::vector<int> reached(SkillRange range, Aim aim = {}) {
        skill(A).Skill_Range = std::move(range);
        std::vector<int> guids;
        for (const Unit* unit : get_tag(Skill(*caster, {A}, 1), aim))
            guids.push_back(unit->g_guid());
        return guids;
    }
    void SetUp() override {
        caster = &monster(101);
        monster(108).setHP(400);
        const struct {
            int guid;
            double x, hp;
            Job job;
        } ENEMIES[] = {{201, 600, 900, Job::WARRIOR},
                       {202, 500, 1000, Job::MAGE},
                       {203, 100, 300, Job::THIEF},
                       {204, 800, 500, Job::MAGE}};
        for (const auto& [guid, x, hp, job] : ENEMIES) {
            nextMonster.Job_Type = job;
            Unit& enemy = monster(guid);
            enemy.place({x, enemy.home().y});
            enemy.setHP(hp);
        }
        // The tests below ask for targets without running the fight, so the snapshots are taken by
        // hand, after places and lives are set. Whoever kills or freezes units later takes them
        // again.
        fight->takeSnapshots();
    }
    Unit* caster = nullptr;
};

TEST_F(Ranges, EachKindReachesItsOwn) {
    using R = SkillRange;
    give(*fight->unit(203), 7);
    give(*fight->unit(204), 7);
    // The first number is the side looked at. The caster's target is 202, the nearest. LANE gives
    // the caster's own lane, not that of the target. AHEAD measures between bodies: 201 is 250
    // away, less 40 for two half bodies, so 210 reaches it and 209 does not; 202 lies 68 off the
    // lane, inside half of 140 but outside half of 130. BEFORE_TARGET goes back 380 from x 500 to
    // 120, just touching the body of 203. WEAKEST gives fewer than asked if there are no more, and
    // a count of 0 gives nobody.
    const std::pair<SkillRange, std::vector<int>> CASES[] = {
        {{2, R::TARGET}, {202}},
        {{2, R::AROUND_TARGET, {300, 200}}, {201, 202}},
        {{2, R::AROUND_TARGET, {240, 200}}, {202}},
        {{2, R::LANE}, {201, 204}},
        {{1, R::SELF}, {101}},
        {{1, R::ALL}, {101, 108}},
        {{2, R::WEAKEST, {2}}, {203, 204}},
        {{1, R::WEAKEST, {5}}, {108, 101}},
        {{2, R::HEALTHIEST, {1}}, {202}},
        {{2, R::CARRYING_BUFF, {7, 1}}, {203}},
        {{2, R::CARRYING_BUFF, {7, 0}}, {}},
        {{2, R::FURTHEST}, {204}},
        {{2, R::REARMOST}, {203}},
        {{1, R::REARMOST}, {108}},
        {{2, R::AHEAD, {210, 140}}, {201, 202}},
        {{2, R::AHEAD, {209, 130}}, {}},
        {{2, R::BEFORE_TARGET, {380, 280}}, {202, 203}},
        {{2, R::BOTH_SIDES, {250, 140}}, {201, 202, 203}},
        {{2, R::JOBS, {2, 3}}, {202, 203, 204}},
        {{2, R::RANDOM, {0}}, {}},
    };
    for (const auto& [range, expected] : CASES) EXPECT_EQ(reached(range), expected) << range.kind;

    // The first 3 takes the third of four, 203. That leaves 201, 202 and 204, of which the second
    // 3 takes 204, so nobody is drawn twice.
    rolls = {3, 3};
    EXPECT_THAT(reached({2, R::RANDOM, {2}}), ElementsAre(203, 204));
    EXPECT_THAT(reached({2, R::GIVEN}, {.unit = fight->unit(204)}), ElementsAre(204));
    EXPECT_THAT(reached({2, R::AROUND_POINT, {160, 50}}, {Point{700, 249}}), ElementsAre(201, 204));
    // Without a point the area lies around the caster's target.
    EXPECT_THAT(reached({2, R::AROUND_POINT, {160, 50}}), ElementsAre(202)) << "nobody has aimed";
}

TEST_F(Ranges, ALaneBoundCasterLooksInItsLaneUnlessTheSkillSeeks) {
    nextMonster.Att_Type = AttackKind::PHYSICAL_LANE;
    caster = &monster(104);
    // From here 202 is the nearest at 50 across, but it stands in another lane, so 201 is taken at
    // 150.
    caster->place({450, 249});
    EXPECT_THAT(reached({2, SkillRange::TARGET}), ElementsAre(201));
    // The target chosen before would otherwise be kept, and the seeking skill would have nothing
    // to choose.
    caster->targeting.reset();
    skill(A).Script_Type = SkillScript::SEEKING;
    EXPECT_THAT(reached({2, SkillRange::TARGET}), ElementsAre(202));

    // This empties the caster's own lane, and LANE then turns to the lane of its target, which is
    // still 202.
    for (const int guid : {201, 204}) fight->unit(guid)->setHP(0);
    fight->takeSnapshots();
    EXPECT_THAT(reached({2, SkillRange::LANE}), ElementsAre(202)) << "the target's lane";
}

TEST_F(Ranges, ReachNobodyWhenAFriendTauntsFromALaneWithoutEnemies) {
    for (const int guid : {201, 202, 204}) fight->unit(guid)->setHP(0);
    buff(7, BuffType::TAUNT);
    // The taunt makes 108 the target, in the lane at 317. The one living enemy, 203, is in the
    // lane at 181, so neither the caster's lane nor the target's holds anybody to hit.
    give(*caster, 7, fight->unit(108));
    fight->takeSnapshots();
    EXPECT_THAT(reached({2, SkillRange::LANE}), IsEmpty());
}

TEST_F(Ranges, ReachNobodyWhenNoEnemyIsLeft) {
    // Frozen enemies do not count as present, even with life left. Each kind must then give an
    // empty list rather than fail for want of a target.
    for (Unit* enemy : fight->group(2)) enemy->freeze = true;
    fight->takeSnapshots();
    for (const int kind : {1, 2, 3, 7, 8, 11, 13, 14, 15})
        EXPECT_THAT(reached({2, kind, {100, 100}}), IsEmpty()) << kind;
}

TEST_F(Ranges, BrokenRowsAreNamed) {
    EXPECT_THAT([&] { reached({1, SkillRange::TARGET}); }, Fails("check 1 Skill_Range"));
    EXPECT_THAT([&] { reached({2, SkillRange::SELF}); }, Fails("check 1 Skill_Range"));
    EXPECT_THAT([&] { reached({2, 4}); }, Fails("1 range_type 4 unfinished"));
    EXPECT_THAT([&] { reached({2, 20}); }, Fails("skill 1 range 18 and ext_info is nil"));

    // From here on the rows are refused while a unit is being made from them, before any fight
    // runs.
    EXPECT_THAT([&] { monster(205, {77}); }, Fails("skill 77 not find"));
    skill(B).Dam_Type.kind = DamageKind(6);
    EXPECT_THAT([&] { monster(205, {B}); }, Fails("skill 2 dam_type error"));
    skill(C).Addition_Buff = {{77}};
    EXPECT_THAT([&] { monster(205, {C}); }, Fails("buff id 77 not found!"));
    // A missing buff inside a bundle is found as well, and is reported in other words than one
    // that the skill names itself.
    skill(C).Addition_Buff = {{buff(1, BuffType::BUNDLE, {{.member = 77}}).Buff_ID}};
    EXPECT_THAT([&] { monster(205, {C}); }, Fails("buff_id 77 not find"));
    // A skill that follows itself makes a chain without an end, so it cannot be built.
    skill(NORMAL).Follow_Skill_ID = {{NORMAL}};
    EXPECT_THAT([&] { monster(205, {NORMAL}); }, Fails("skill 4 can not create"));
    nextHero.Nor_Skill = {};
    EXPECT_THAT([&] { hero(102); }, Fails("11000000 not has normal skill"));
}

}  // namespace
}  // namespace game::combat
