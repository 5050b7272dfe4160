// Attacks in time: normal ones, active and manual skills, projectiles, zones and combos.
#include "app/combat/Sparring.h"

namespace game::combat {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

using Attacks = Sparring;

// The expected times in these tests follow from a step of 0.125 s. Units that attack on their own
// begin in the first step, at 0.125, and the phases of an action count hundredths of a second, so
// {50, 50} hits 0.5 s after the start.
TEST_F(Attacks, ANormalAttackIsFittedToItsUnitsSpeed) {
    monster(101, {NORMAL});
    monster(102, {NORMAL}, {{Attrib::ATTSPEED, 9000}});
    monster(201, {}, {{Attrib::MAXHP, 1e6}});
    run(4);
    // One attack in 3.5 s, whose motion is over after 1 s.
    EXPECT_THAT(timesOf<act::Skill>(101), ElementsAre(STEP, STEP + 3.5));
    EXPECT_THAT(timesOf<act::Busy>(101), ElementsAre(STEP, 2 * STEP, 1 + 2 * STEP, 3.5 + 2 * STEP));
    // One in 0.33 s, which is three steps.
    EXPECT_EQ(timesOf<act::Skill>(102).at(1), 4 * STEP);
    // 101 began at 0.125 and cannot land its blow before 0.625, so this first hit at 0.375 is by
    // 102, whose motion is squeezed into its shorter interval.
    EXPECT_EQ(timesOf<act::Hit>(201).at(0), 3 * STEP);
}

// The weights of the ready skills are added up in list order and the normal attack gets the rest
// of 100. With 40 and 30, draws up to 40 give A, up to 70 B, and 71 the normal attack. While A
// still waits it drops out of the sum, so B already begins at 1 and ends at 30.
TEST_F(Attacks, OneDrawChoosesAmongTheReadySkills) {
    nextMonster.Skill_List = {{A, "skill1", 40}, {B, "skill2", 30}};
    const struct {
        int64_t draw;
        double waitForA;
        int64_t chosen;
    } CASES[] = {{40, 0, A}, {41, 0, B}, {70, 0, B}, {71, 0, NORMAL}, {30, 4, B}, {31, 4, NORMAL}};
    for (const auto& [draw, wait, chosen] : CASES) {
        restart();
        skill(A).Skill_Cost = {.cooldown = 10, .wait = wait};
        hero(101, {A, NORMAL});
        monster(201, {NORMAL});
        // The draw that chooses is the third of the step, so two neutral ones must be loaded
        // before it.
        rolls = {500, 500, draw};
        run(STEP);
        EXPECT_THAT(skillsOf(201), ElementsAre(chosen)) << draw;
        EXPECT_THAT(skillsOf(101), ElementsAre(NORMAL)) << "a leader waits for the player";
    }
}

// An ATTRIB_SKILL_CD of 250 takes a quarter off the cooldown, 10 s becoming 7.5, but leaves the
// first wait of 4 s as it is: 4, 11.5, 19.
TEST_F(Attacks, CooldownsBeginWithTheirWaitAndAreShortened) {
    skill(A).Skill_Cost = {.cooldown = 10, .wait = 4};
    monster(101, {A}, {{Attrib::ATTRIB_SKILL_CD, 250}});
    monster(201);
    run(20);
    EXPECT_THAT(timesOf<act::Skill>(101), ElementsAre(4, 11.5, 19));
}

TEST_F(Attacks, SeveralHitsShareTheDamageAndTheLastBringsBuffsFollowSkillsAndSp) {
    // The first three phases each end in a hit, at 0.375, 0.625 and 0.875. The last phase only
    // keeps the caster in motion beyond the 2 s of the run, so that A is not used twice.
    skill(A).Action_Ani.phases = {25, 25, 25, 500};
    skill(A).Skill_Value = {30, 30, 40};
    skill(A).Buff_ID = {{1}};
    skill(A).Follow_Skill_ID = {{B}, {C}};
    skill(B).Dam_Grow = {0, 10000};
    skill(B).Talent_Lock = {1, 3, 5};
    skill(C).Talent_Lock = {5};
    // Four stars open two of B's three locks, and with its growth B hits for 200 rather than 100.
    // The only lock of C needs five, so C adds no hit.
    nextMonster.Star_Level = 4;
    Unit& caster = monster(101, {A, COMBO});
    monster(201);
    run(2);
    EXPECT_THAT(damageTo(201), ElementsAre(30, 30, 40, 200));
    EXPECT_THAT(timesOf<act::AddBuff>(201), ElementsAre(0.875));
    EXPECT_EQ(caster.SP().cur, 91);
    EXPECT_THAT(recorded<act::Skill>(101).at(0).tags, ElementsAre(201));
}

TEST_F(Attacks, OfTwoHitsInOneStepTheSecondIsLost) {
    // The hits are due 0.45 s and 0.47 s after the start at 0.125, so the step that ends at 0.625
    // covers both. The lost one is the last, which would have brought the SP, hence the 0 below.
    skill(A).Action_Ani.phases = {45, 2, 500};
    Unit& caster = monster(101, {A, COMBO});
    monster(201);
    run(2);
    EXPECT_THAT(damageTo(201), ElementsAre(100));
    EXPECT_EQ(caster.SP().cur, 0);
}

// AI row 1 has the single threshold {1, 4}. Once 1 s has passed, the next attack is the normal one
// instead of A and deals 4 times 100. The fourth attack has begun when the run ends but has not
// landed yet.
TEST_F(Attacks, AScriptedMonsterStrikesCriticallyWithItsNormalAttack) {
    monster(101);
    monster(201, {NORMAL, A}).check_ai.emplace(row<AiRow>(1));
    run(6);
    EXPECT_THAT(skillsOf(201), ElementsAre(A, NORMAL, A, A));
    EXPECT_THAT(damageTo(101), ElementsAre(100, 400, 100));
}

TEST(TimedCriticals, AnswersOnceWithTheLastThresholdCrossed) {
    const AiRow byTime{1, AiRow::TIME, {{15, 4}, {30, 5}, {45, 6}}};
    TimedCriticals timed(byTime);
    EXPECT_EQ(timed.check(14, 1), std::nullopt);
    // The thresholds at 15 and 30 are both passed between two looks. Only the later one answers,
    // and the earlier one is not made up for at the next look.
    EXPECT_EQ(timed.check(31, 1), 5);
    EXPECT_EQ(timed.check(32, 1), std::nullopt);

    // Shares of life count when they are crossed downwards. The look at 0.95 lies above every
    // threshold again, so the fall to 0.55 crosses 0.9 and 0.6, and the last of these gives 3.
    const AiRow byLife{2, AiRow::LIFE, {{0.9, 2}, {0.6, 3}, {0.5, 4}}};
    TimedCriticals hurt(byLife);
    EXPECT_EQ(hurt.check(0, 0.85), std::nullopt) << "the first look only takes note";
    EXPECT_EQ(hurt.check(0, 0.95), std::nullopt);
    EXPECT_EQ(hurt.check(0, 0.55), 3);
    EXPECT_EQ(hurt.check(0, 0.55), std::nullopt);
}

TEST_F(Attacks, AProjectileHitsOnArrivalAndItsFollowSkillFliesOn) {
    skill(A).Script_Type = SkillScript::PROJECTILE;
    skill(A).Trajectory.ahead = 20;
    // A cooldown longer than the run leaves a single launch to follow.
    skill(A).Skill_Cost.cooldown = 99;
    skill(A).Follow_Skill_ID = {{B}};
    skill(B).Skill_Range = {SkillRange::ENEMIES, SkillRange::FURTHEST};
    monster(101, {A});
    monster(201);
    monster(207);
    run(2);
    // 240 to the first at 1000 a second, and 310 from there.
    EXPECT_THAT(timesOf<act::Fly>(101), ElementsAre(0.625, 0.875));
    // The launch comes at 0.125 + 0.5 = 0.625. The flight of 0.24 s needs two steps and the next
    // one, of 0.31 s, three, which gives 0.875 and 1.25.
    EXPECT_THAT(timesOf<act::Hit>(201), ElementsAre(0.875));
    EXPECT_THAT(timesOf<act::Hit>(207), ElementsAre(0.625, 1.25));
    EXPECT_THAT(timesOf<act::RemoveFly>(101), ElementsAre(0.875, 1.25));
}

TEST_F(Attacks, AProjectileWhoseTargetHasFallenEndsWithoutAHit) {
    skill(NORMAL).Script_Type = SkillScript::ROBBERY;
    monster(101, {NORMAL});
    Unit& target = monster(201);
    // A second enemy keeps the round going when 201 falls.
    monster(207);
    // This is the moment of the launch, so the target falls while the projectile is in the air. It
    // is removed in the very next step, not at 0.875 when it would have arrived.
    run(0.625);
    target.setHP(0);
    run(1);
    EXPECT_THAT(timesOf<act::RemoveFly>(101), ElementsAre(0.75));
    EXPECT_THAT(damageTo(201), IsEmpty());
}

/// The hero's first button has skill A, which holds the battle for 0.25 s.
struct ManualSkills : Sparring {
    // Call this after any restart, since the units belong to the fight and the old pointers die
    // with it. Only the skills named here can be used, so by default the leader makes no normal
    // attacks. The enemy has life enough to outlast every skill tried on it.
    void begin(std::vector<int64_t> skills = {A}) {
        leader = &hero(101, skills);
        leader->bind(figure);
        enemy = &monster(201, {}, {{Attrib::MAXHP, 1e4}});
        enemy->bind(enemysFigure);
    }
    Unit *leader = nullptr, *enemy = nullptr;
    Witness figure, enemysFigure;
};

TEST_F(ManualSkills, HoldEverybodyElseAndWhatIsInTheAir) {
    skill(A).Skill_Cost.cooldown = 10;
    // The hold lasts 1 s here, long enough to look at the paused battle in the middle of it.
    skill(A).Action_Ani.special = {100};
    skill(NORMAL).Script_Type = SkillScript::PROJECTILE;
    begin();
    monster(202, {NORMAL});
    fight->update_skill_cd_to_ctrl();
    EXPECT_EQ(screen.ready[1], 100) << "no wait, and no division by it";
    run(0.625);
    fight->do_QTE({1});
    run(0.5);
    EXPECT_TRUE(enemysFigure.paused);
    EXPECT_FALSE(figure.paused);
    // The skill began at 0.75 and it is now 1.125, so 0.375 s of the 10 s have passed, or 3.75
    // percent. The cooldown runs on during the hold.
    EXPECT_EQ(screen.ready[1], 3.75);
    run(1);

    EXPECT_FALSE(enemysFigure.paused);
    EXPECT_THAT(recorded<act::Skill>(101), ElementsAre(act::Skill{A, 1, Motion::SKILL1, {201}}));
    EXPECT_THAT(timesOf<act::QteEnd>(101), ElementsAre(1.75));
    EXPECT_THAT(screen.seen, Contains("skill ends"));
    // The projectile of 202 was launched at 0.625 and had two steps to fly. The hold of 1 s moves
    // its arrival from 0.875 to 1.875.
    EXPECT_THAT(timesOf<act::Hit>(101), ElementsAre(1.875));
}

TEST_F(ManualSkills, ASongComesFirstAndNoHoldMeansAnEndAtOnce) {
    // The song is given in tenths of a second, so 5 is told to the figure as 0.5.
    skill(A).Skill_Sing = 5;
    skill(A).Action_Ani.special = {0};
    begin();
    fight->do_QTE({1});
    run(2);
    EXPECT_THAT(figure.seen, ElementsAre("sing 0.5", "skill 1"));
    EXPECT_THAT(timesOf<act::Skill>(101), ElementsAre(0.75));
    EXPECT_EQ(timesOf<act::QteEnd>(101).at(0), 0.75);
    // The hold has ended long before, but the motion goes on and hits 0.5 s after the skill began.
    EXPECT_THAT(timesOf<act::Hit>(201), ElementsAre(1.25));
}

TEST_F(ManualSkills, AChargeGrowsWithItsTaps) {
    skill(A).Ext_Type.kind = SkillExt::CHARGE;
    skill(A).Dam_Type = {DamageKind::FIXED, 1000};
    // The hit falls 2 s after the start, which leaves room for 13 taps at one per step, and the
    // hold outlasts it by a quarter of a second.
    skill(A).Action_Ani = {{200, 50}, {225}};
    const struct {
        Mode mode;
        // The fixed 1000 grows in stages: four taps give a tenth more, 13 give half as much again.
        // A synced fight takes no taps and gets the full charge at once.
        int taps;
        double damage;
    } CASES[] = {{Mode::STAGE, 4, 1100},
                 {Mode::STAGE, 5, 1200},
                 {Mode::STAGE, 12, 1300},
                 {Mode::STAGE, 13, 1500},
                 {Mode::SYNCED, 0, 1500}};
    for (const auto& [mode, taps, damage] : CASES) {
        restart(mode);
        begin();
        fight->do_QTE({1});
        // The condition runs a step before it is tested, so the skill has begun before the first
        // tap and each tap has a step of its own.
        for (int tap = 0; run(STEP), tap < taps; ++tap) fight->do_QTE({.kind = ManualRequest::TAP});
        run(3);
        fight->do_QTE({.kind = ManualRequest::TAP});
        run(1);
        EXPECT_THAT(damageTo(201), ElementsAre(damage));
        EXPECT_EQ(recorded<act::QteEnd>(101).size(), 1u) << "a late tap is lost";
    }
}

TEST_F(ManualSkills, ADashAndABlinkLandBehindTheirTarget) {
    skill(A).Ext_Type.kind = SkillExt::DASH;
    // The first 25 is the run-up: the hero starts at 0.125 and is moved at 0.375.
    skill(A).Action_Ani.special = {25, 25, 75};
    skill(B).Ext_Type.kind = SkillExt::BLINK;
    skill(B).Action_Ani.special = {25, 25};
    skill(B).Skill_Range = {SkillRange::ENEMIES, SkillRange::FURTHEST};
    begin({A, B});
    monster(207);
    fight->do_QTE({1});
    run(2);
    EXPECT_THAT(recorded<act::Flash>(101),
                ElementsAre(act::Flash{Facing::RIGHT, 610 + 20 + 100, 249}));
    EXPECT_THAT(timesOf<act::Flash>(101), ElementsAre(0.375));
    EXPECT_THAT(timesOf<act::Hit>(201), ElementsAre(0.875));

    fight->do_QTE({2});
    run(2);
    // The landing point is mirrored. 207 stands at 920, 310 beyond 201, and facing left the hero
    // comes down at 920 - 20 - 100 = 800.
    EXPECT_THAT(figure.seen, Contains("flash 800")) << "it was facing left by then";
    EXPECT_THAT(damageTo(207), IsEmpty());
}

TEST_F(ManualSkills, AChannelRepeatsItsFollowSkill) {
    skill(A).Ext_Type.kind = SkillExt::CHANNEL;
    skill(A).Action_Ani.phases = {50, 270};
    skill(A).Follow_Skill_ID = {{26010002, "skill3"}};
    begin();
    fight->do_QTE({1});
    run(9);
    // Four volleys fit into the 2.7 s.
    EXPECT_THAT(damageTo(201), ElementsAre(100, 100, 100, 100));
    // The volleys are told to the figure but not recorded as skills of their own, so the record
    // shows a single use.
    EXPECT_THAT(skillsOf(101), ElementsAre(A));
    EXPECT_EQ(std::ranges::count(figure.seen, "skill 26010002"), 4);
}

TEST_F(ManualSkills, AZonePulsesOnceForEachValueAndBuffsLast) {
    skill(A).Ext_Type.kind = SkillExt::ZONE;
    skill(A).Skill_Range = {SkillRange::ENEMIES, SkillRange::AROUND_POINT, {100, 100}};
    // The hold takes 0.25 s and the zone lasts 1.5 s. Three values divide that into pulses 0.5 s
    // apart, so a zone laid at 0.625 pulses at 1.125, 1.625 and 2.125 and goes with the last one.
    skill(A).Action_Ani.special = {25, 150};
    skill(A).Skill_Value = {50, 50, 100};
    skill(A).Buff_ID = {{1}};
    begin();
    monster(207);
    // The point lies 20 from 207 but 290 from 201, which is out of reach of the zone.
    fight->do_QTE({1, Point{900, 249}});
    run(4);
    EXPECT_THAT(recorded<act::Zone>(101), ElementsAre(act::Zone{1, A, 900, 249}));
    EXPECT_THAT(damageTo(207), ElementsAre(50, 50, 100));
    EXPECT_THAT(timesOf<act::Hit>(207), ElementsAre(1.125, 1.625, 2.125));
    EXPECT_THAT(timesOf<act::AddBuff>(207), ElementsAre(2.125));
    EXPECT_THAT(timesOf<act::RemoveZone>(101), ElementsAre(2.125));
    EXPECT_THAT(figure.seen, ElementsAre("skill 1", "zone 1", "zone ends 1"));
    EXPECT_THAT(damageTo(201), IsEmpty());
}

TEST_F(ManualSkills, AReplacementTakesTheButtonUntilTheNextRound) {
    skill(22010010).Follow_Skill_ID = {{26010005, "skill2", FollowSkill::REPLACES}};
    begin({A, 22010010});
    monster(301);
    EXPECT_EQ(fight->preview()[0].skill_list_new.back().skill_id, 26010005);
    // Each use swaps the skill on the button, so the third is the original again and leaves the
    // replacement there for the next round to undo.
    for (int use = 0; use < 3; ++use) {
        fight->do_QTE({2});
        run(2);
    }
    EXPECT_THAT(skillsOf(101), ElementsAre(22010010, 26010005, 22010010));
    EXPECT_THAT(screen.seen, Contains("icon 26010005"));

    enemy->setHP(0);
    run(STEP);
    fight->next_round();
    EXPECT_EQ(leader->skillOnButton(2), 22010010);
    EXPECT_EQ(screen.seen.back(), "icon 22010010");
}

TEST_F(ManualSkills, ARequestWaitsOutASilenceButIsLostToAStunOrACooldown) {
    buff(1, BuffType::SILENCE).Time_Eff.amount = 1;
    buff(2, BuffType::STUN).Time_Eff.amount = 1;
    skill(A).Skill_Cost.cooldown = 5;
    begin();
    // The stun comes first, and the request made under it is gone when it ends. The silence starts
    // at 2 s, and the request made at 2.125 is kept until the silence is over, which gives the use
    // at 3.25.
    for (const int control : {2, 1}) {
        give(*leader, control);
        run(STEP);
        fight->do_QTE({1});
        run(2 - STEP);
    }
    // At 4 s the cooldown still has 4.25 s to go. The run of 9 s goes well past its end to show
    // that the request was not kept.
    fight->do_QTE({1});
    run(9);
    fight->set_auto_fight(true);
    // No step is taken between the two switches, so the leader cannot use A by itself, and any
    // later use would have to come from this request.
    fight->do_QTE({1});
    fight->set_auto_fight(false);
    run(1);
    EXPECT_THAT(timesOf<act::Skill>(101), ElementsAre(3.25));

    // An unknown button is noticed in the step that handles the request, not in the call that
    // makes it.
    fight->do_QTE({3});
    EXPECT_THAT([&] { run(1); }, Fails("qte skill 3 not find"));
    EXPECT_EQ(run(1), Winner::NONE);
    EXPECT_FALSE(fight->isRunning()) << "a broken fight takes no more steps";
}

TEST_F(ManualSkills, EndWhenTheirHeroFallsAndNoRequestIsLeftToBlockTheMonsters) {
    // A hold of 5 s outlasts the five steps of this test, so only the leader's fall can have ended
    // it.
    skill(A).Action_Ani.special = {500};
    begin();
    // An ally keeps side 1 standing after the leader has fallen.
    monster(102);
    Unit& boss = monster(202, {COMBO});
    fight->do_QTE({1});
    run(2 * STEP);
    leader->setHP(0);
    boss.setSP(1000);
    // This request comes from a fallen hero. If it stayed pending, the boss could not perform its
    // combo.
    fight->do_QTE({1});
    run(3 * STEP);
    EXPECT_THAT(screen.seen, ElementsAre("time 89", "skill ends", "combo 202"));
    EXPECT_FALSE(enemysFigure.paused);
}

TEST_F(ManualSkills, EndWithTheRoundThatTheyDecide) {
    skill(A).Action_Ani.special = {500};
    begin();
    enemy->setHP(1);
    fight->do_QTE({1});
    EXPECT_EQ(run(9), Winner::SIDE_1);
    EXPECT_EQ(screen.seen.back(), "skill ends");
}

struct Combos : Sparring {
    // The SP are filled first, so a refusal has some other cause than a lack of them.
    bool perform(Unit& unit) {
        unit.setSP(1000);
        return fight->do_combo(unit, true);
    }
};

TEST_F(Combos, UseUpMarksAndAreRecordedInAFrameOfTheirOwn) {
    const BuffType MARKS[] = {BuffType::BLEEDING, BuffType::POISON, BuffType::FEAR,
                              BuffType::WEAKNESS};
    for (int i = 0; i < 4; ++i) {
        buff(1 + i, MARKS[i]);
        // Buffs 5 to 8 are of the types that use up marks 1 to 4, one each. Buff 9 is an ordinary
        // one that stays on the target.
        skill(COMBO).Buff_ID.push_back({buff(5 + i, BuffType(25 + i)).Buff_ID});
    }
    skill(COMBO).Buff_ID.push_back({9});
    Unit &performer = monster(101, {COMBO}), &target = monster(201);
    Witness figure;
    target.bind(figure);
    for (const int mark : {1, 2, 3, 4}) give(target, mark);
    ASSERT_TRUE(perform(performer));

    const act::AddBuff added{5, 9, true};
    const act::Combo combo{COMBO,
                           0,
                           {{201, {220, 4, COMBO, 101, 780}}},
                           {{201, added}},
                           {{201, {1}}, {201, {2}}, {201, {3}}, {201, {4}}}};
    // No step has run yet, so the combo must have made this frame itself. The hit and the lost
    // marks are inside the combo's own action and not beside it.
    EXPECT_TRUE(fight->get_rcd().rcd[0].frame_list.at(0) ==
                (Frame{{{201, added}, {101, combo}, {101, act::SpUpdate{0}}}}));
    EXPECT_EQ(figure.seen.back(), "hidden 9") << "the combo's scene shows the hit";
    run(STEP);
    EXPECT_EQ(recorded<act::RemoveBuff>(201).size(), 4u);
}

TEST_F(Combos, OfOneSideChainWithinTwoSeconds) {
    Unit &performer = monster(101, {COMBO}), &rival = monster(201, {COMBO}, {{Attrib::MAXHP, 1e6}});
    // Six combos can follow the first, after which the count starts again at 0. A pause of 1.875 s
    // keeps the chain and one of exactly 2 s breaks it. A pause of 0 takes no step at all.
    for (const double pause : {0.0, 1.875, 0.0, 0.0, 0.0, 0.0, 0.0, 0.0, 0.0, 2.0}) {
        run(pause);
        perform(performer);
    }
    perform(rival);
    std::vector<int> counts;
    for (const act::Combo& combo : recorded<act::Combo>(101)) counts.push_back(combo.combo_num);
    EXPECT_THAT(counts, ElementsAre(0, 1, 2, 3, 4, 5, 6, 0, 1, 0));
    // The rival follows at once but starts at 0, as each side has a chain of its own.
    EXPECT_EQ(recorded<act::Combo>(201).at(0).combo_num, 0);
}

TEST_F(Combos, AFollowSkillMayWaitForAKillOnAnyTarget) {
    skill(COMBO).Skill_Range = {SkillRange::ENEMIES, SkillRange::ALL};
    skill(COMBO).Follow_Skill_ID = {{A, "", FollowSkill::AFTER_KILL}};
    skill(A).Skill_Range = {SkillRange::ENEMIES, SkillRange::FURTHEST};
    Unit &performer = monster(101, {COMBO}), &first = monster(201), &last = monster(202);
    perform(performer);
    EXPECT_EQ(last.HP(), 900);
    first.setHP(1);
    perform(performer);
    // The second combo deals 110 as the next in the chain and kills only 201. That is enough for A
    // to follow, and A strikes the furthest enemy, 202, for 100.
    EXPECT_EQ(last.HP(), 900 - 110 - 100);
}

TEST_F(Combos, ABrokenOneLeavesItsUnitAbleToFight) {
    skill(COMBO).Skill_Range.kind = 4;
    Unit& unit = monster(101, {NORMAL, COMBO});
    monster(201);
    EXPECT_THAT([&] { perform(unit); }, Fails("25000005 range_type 4 unfinished"));
    // The error came from a direct call and not from within a step, so the fight still runs, and
    // the unit must not be left as if it were still performing.
    run(1);
    EXPECT_THAT(skillsOf(101), ElementsAre(NORMAL));
}

TEST_F(Combos, AreRefused) {
    buff(1, BuffType::SILENCE);
    skill(COMBO).Skill_Cost.cooldown = 4;
    Unit &poor = monster(101, {COMBO}), &silenced = monster(102, {COMBO}), &without = monster(103);
    monster(201);
    give(silenced, 1);
    run(STEP);
    EXPECT_FALSE(perform(silenced));
    EXPECT_FALSE(perform(without));
    EXPECT_FALSE(fight->do_combo(poor, true));
    run(1);
    // One second of the 4 has passed, hence 25 percent.
    EXPECT_EQ(screen.comboReady[1], 25) << "its cooldown starts all the same";
    fight->set_auto_fight(true);
    // The SP are full now. What refuses the combo is that it is asked for with true while auto
    // fight is on; the same unit succeeds with false.
    EXPECT_FALSE(perform(poor));
    EXPECT_TRUE(fight->do_combo(poor, false));
}

using AutoFight = Sparring;

TEST_F(AutoFight, WhoDecidesInEachMode) {
    const struct {
        Mode mode;
        bool onAuto, player, monster;
    } CASES[] = {
        {Mode::STAGE, false, false, true},     {Mode::STAGE, true, true, true},
        {Mode::TWO_TEAMS, false, true, false}, {Mode::SYNCED, true, false, true},
        {Mode::CAT_RUN, true, true, false},    {Mode::GROUP, false, true, true},
    };
    for (const auto& [mode, onAuto, byPlayer, byMonster] : CASES) {
        restart(mode);
        hero(101, {COMBO});
        monster(201, {COMBO});
        fight->set_sp();
        fight->set_auto_fight(onAuto);
        run(1);
        // The expected bool counts as 0 or 1, so a side that decides for itself must perform
        // exactly once.
        EXPECT_EQ(recorded<act::Combo>(101).size(), byPlayer) << int(mode);
        EXPECT_EQ(recorded<act::Combo>(201).size(), byMonster) << int(mode);
    }
}

TEST_F(AutoFight, ACombosStepMovesNobodyAndABlinkWaitsForDanger) {
    restart(Mode::TWO_TEAMS);
    skill(A).Skill_Cost.cooldown = skill(B).Skill_Cost.cooldown = 99;
    skill(B).Ext_Type.kind = SkillExt::BLINK;
    skill(B).Action_Ani.special = {25, 25};
    Unit& leader = hero(101, {A, B, COMBO});
    hero(201);
    run(STEP);
    leader.setSP(1000);
    // 510 of 1000 is just above half, so the blink is not used yet. At 490 it is, and even before
    // A, whose cooldown has been ended to make it a rival.
    leader.setHP(510);
    run(3);
    EXPECT_THAT(timesOf<act::Combo>(101), ElementsAre(2 * STEP));
    EXPECT_THAT(timesOf<act::Skill>(101), ElementsAre(3 * STEP));

    leader.cooldowns().end(A);
    leader.setHP(490);
    run(STEP);
    EXPECT_THAT(skillsOf(101), ElementsAre(A, B));
}

TEST_F(AutoFight, AimsBehindTheFrontOrAheadOfTheWounded) {
    restart(Mode::TWO_TEAMS);
    for (const int64_t id : {24030001, 24040001}) skill(id).Skill_Cost.cooldown = 99;
    hero(101, {24030001});
    hero(201, {24040001});
    // The wounded friend of hero 201 stands at 837, and the point lies 150 in front of it, towards
    // side 1. Hero 101 aims 100 beyond the foremost enemy, at 610.
    monster(205).setHP(500);
    monster(207);
    run(3);
    EXPECT_EQ(recorded<act::Skill>(101).at(0).point, (Point{610 + 100, 249}));
    EXPECT_EQ(recorded<act::Skill>(201).at(0).point, (Point{837 - 150, 249}));
}

}  // namespace
}  // namespace game::combat
