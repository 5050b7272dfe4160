// Rounds, set-ups and the story's hooks.
#include "app/combat/Sparring.h"
#include "app/combat/StoryHooks.h"
#include "app/combat/attributes/MonsterAttrib.h"
#include "app/combat/attributes/Power.h"
#include "app/config/battle/Damage_Derate.h"
#include "app/config/battle/FirstFights.h"

namespace game::combat {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using Rounds = Sparring;

// A stage that runs out of time is lost by side 1, and so is one where both sides are dead. Only
// the group mode reports TIME_OUT. In the cat's run side 1 wins although its unit is dead.
TEST_F(Rounds, WhoWins) {
    const struct {
        Mode mode;
        double left, right;
        Winner winner;
    } CASES[] = {
        {Mode::STAGE, 1, 0, Winner::SIDE_1},   {Mode::STAGE, 0, 0, Winner::SIDE_2},
        {Mode::STAGE, 1, 1, Winner::SIDE_2},   {Mode::GROUP, 1, 1, Winner::TIME_OUT},
        {Mode::CAT_RUN, 0, 1, Winner::SIDE_1},
    };
    for (const auto& [mode, left, right, winner] : CASES) {
        restart(mode);
        monster(101).setHP(left);
        monster(201).setHP(right);
        // A frozen unit doesn't count as alive. Without that rule side 1 couldn't win the first
        // case, because 202 is still unhurt.
        monster(202).freeze = true;
        EXPECT_EQ(run(100), winner);
        EXPECT_EQ(fight->get_rcd().result.winner, winner);
        EXPECT_EQ(fight->get_error_code(), 1);
        // A decided fight can't be started again.
        fight->run();
        EXPECT_FALSE(fight->isRunning());
    }
}

TEST_F(Rounds, TheClockIsToldEverySecondAndStopsAtNothingWhileTheStoryHoldsIt) {
    restart(Mode::TWO_TEAMS);
    monster(101);
    monster(201);
    // While this is set the clock runs out without a decision. The marks count from -89 to 0, one
    // each second, and stop there: 90 of them although 200 seconds pass.
    fight->set_unstop(true);
    EXPECT_EQ(run(200), Winner::NONE);
    EXPECT_THAT(timesOf<act::Marker>(-89), ElementsAre(STEP));
    EXPECT_THAT(timesOf<act::Marker>(0), ElementsAre(89 + STEP));
    EXPECT_EQ(screen.seen.size(), 90u);
    EXPECT_EQ(timesOf<act::Sync>(201).at(1), 180 * STEP);
    fight->set_unstop(false);
    // With this flag the caller still learns that side 2 won, but the record names side 1 and
    // gives the fallen unit its full 1000 life.
    fight->set_start5(true);
    fight->unit(101)->setHP(0);
    EXPECT_EQ(run(1), Winner::SIDE_2);
    EXPECT_EQ(fight->get_rcd().result.winner, Winner::SIDE_1);
    EXPECT_EQ(fight->get_rcd().preview[0].left_hp, 1000);
}

TEST_F(Rounds, AFrameIsOneStepOrTwoAndNoneWhileStopped) {
    monster(101);
    monster(201);
    // Measures how far the fight's clock moves in one frame, in steps, so no view is needed.
    const auto steps = [&](double speed) {
        const double before = fight->cur_time();
        fight->set_speed(speed);
        fight->do_frame();
        return (fight->cur_time() - before) / STEP;
    };
    // Nothing moves before run() has been called.
    EXPECT_EQ(steps(1), 0);
    fight->run();
    EXPECT_EQ(steps(1.2), 1);
    EXPECT_EQ(steps(1.5), 1);
    EXPECT_EQ(steps(2.4), 2);
    // A decided fight still advances, but one step per frame whatever the speed.
    fight->forceWin(Winner::SIDE_1);
    EXPECT_EQ(steps(2.4), 1);
}

// Guids are a hundred for side 1 or for the wave, plus the place: 201 is in the first wave and 401
// in the third. Nobody stands in the second, so the fight goes from round 1 straight to 3.
TEST_F(Rounds, TheNextBeginsAtHomeWithWoundsAndCooldownsButWithoutBuffs) {
    // The cooldown outlasts the ten seconds of the first round, so it can be seen to carry over.
    skill(A).Skill_Cost = {.cooldown = 50, .wait = 50};
    Unit& unit = monster(101, {NORMAL, COMBO, A}, {{Attrib::ATTRANGE, 10}});
    monster(102).setHP(0);
    // One point of life ends the first round with the first hit.
    monster(201).setHP(1);
    monster(401);
    unit.bind(screen);
    unit.setHP(700);
    EXPECT_FALSE(fight->next_round()) << "this one isn't decided";
    give(unit, 1);
    EXPECT_EQ(run(10), Winner::SIDE_1);
    // The code is 0 here because another wave waits; a fight that is over for good reports 1.
    EXPECT_EQ(fight->get_error_code(), 0);

    ASSERT_TRUE(fight->next_round());
    EXPECT_EQ(fight->round(), 3);
    EXPECT_EQ(fight->cur_time(), 0);
    // Places from 11 on belong to the enemies of the current round, so 11 now means 401 and no
    // longer 201.
    EXPECT_EQ(fight->get_role_by_pos(11), fight->unit(401));
    EXPECT_EQ(unit.position(), unit.home());
    EXPECT_EQ(unit.HP(), 700);
    EXPECT_EQ(unit.SP().cur, 91 + 300 + 100);
    EXPECT_TRUE(unit.skill_list.list[0]->in_cd());
    EXPECT_FALSE(unit.buffs.holds(BuffType::ATTRIBUTES));
    EXPECT_EQ(screen.seen.back(), "no buffs");
    EXPECT_EQ(run(90), Winner::SIDE_1);
    // No wave is left after the third, so there is nothing to go on to although the round is
    // decided.
    EXPECT_FALSE(fight->next_round());
}

TEST_F(Rounds, AViewMayEndBeforeItsUnitOrAfterIt) {
    Unit& unit = monster(101, {NORMAL});
    monster(201).bind(screen);
    // The view dies at the end of this statement. It has to clear the unit's pointer as it goes,
    // or run(1) would call into freed memory.
    fight->binding(101, *std::make_unique<Witness>());
    EXPECT_EQ(unit.render(), nullptr);
    run(1);
    EXPECT_THAT([&] { fight->binding(105, screen); }, testing::Throws<CombatError>());
    // The other direction: the fight goes first and the view must lose its pointer to the unit.
    fight.reset();
    EXPECT_EQ(screen.logic(), nullptr);
}

// Builds fights from a team, a stage and options instead of placing units one by one. The leader
// stands at place 4 and the pet at 2, so they become 104 and 102. A 0 in Monster_List leaves its
// place empty, which gives the enemies 201 and 203.
struct Setups : Sparring {
    Setups() {
        const std::vector<Learned> skills = {{NORMAL, 1}, {COMBO, 1}};
        team.role_list = {{4, {.id = LEADER_ROW, .level = 1, .star = 1, .skill_list = skills}},
                          {2, {.id = PET_ROW, .level = 1, .star = 1, .skill_list = skills}}};
    }
    // Replaces the fight, so references to units of the previous one are dead after it. The team,
    // stage and options stay as the last change left them.
    void start() { fight = create_role_list_pve(context(), team, stage, options); }
    // The guid must be in the preview, as the result of the search is dereferenced unchecked. A
    // test that isn't sure of a unit asks fight->unit() first.
    const Preview& entry(int guid) {
        return *std::ranges::find(fight->preview(), guid, &Preview::guid);
    }
    std::vector<int> guids() {
        std::vector<int> all;
        for (const Preview& unit : fight->preview()) all.push_back(unit.guid);
        return all;
    }

    Team team;
    StageRow stage{.Stage_ID = 50020001, .Monster_List = {{MONSTER, 0, MONSTER + 1}}};
    StageOptions options;
};

TEST_F(Setups, AStageHasItsWavesBossesAndScripts) {
    // An empty first wave moves the monsters to the second, hence 301 and 303, and the first
    // next_round() gives round 2.
    stage.Monster_List.insert(stage.Monster_List.begin(), std::vector<int64_t>{});
    // Lists places per wave: nobody in the first, place 3 in the second. The script below goes by
    // the monster's id instead, and it too ends up at 303.
    stage.Boss = {{}, {3}};
    stage.Ai = {{MONSTER + 1, 1}};
    start();
    EXPECT_THAT(guids(), ElementsAre(104, 102, 301, 303));
    EXPECT_EQ(entry(102).type, UnitType::PET);
    EXPECT_EQ(entry(303).type, UnitType::BOSS);
    EXPECT_EQ(entry(104).att_sp, 3500);
    EXPECT_EQ(entry(301).mv_sp, 80'000);
    EXPECT_EQ(entry(301).equip_list, std::vector<int64_t>(11));
    EXPECT_EQ(fight->master(), fight->unit(104));
    EXPECT_TRUE(fight->unit(303)->check_ai);
    EXPECT_FALSE(fight->unit(301)->check_ai);
    EXPECT_EQ(fight->get_role_by_pos(13), fight->unit(303)) << "the story may ask this early";
    fight->next_round();
    EXPECT_EQ(fight->round(), 2);

    stage.Monster_List = {{77}};
    EXPECT_THAT([&] { start(); }, Fails("monster 77 not find"));
}

TEST_F(Setups, HeroesKnowWhatTheyHaveLearnedAndMonstersWhatTheirStarsOpen) {
    passive(B, {SkillExt::SECONDS, 1});
    row<CharacterRow>(PET_ROW).Skill_List = {{A, "skill1", 0}};
    // Each entry tests one rule. A is in the character's row and is kept, C isn't and is dropped.
    // Of the two combos the one with the higher id is used. B isn't in the row either, but its
    // level above 1000 marks it as lent by equipment, so it works as a passive.
    team.role_list[1].role.skill_list = {
        {A, 1}, {C, 1}, {COMBO, 1}, {COMBO + 4'000'000, 1}, {B, 1003}};
    // C needs three stars, so the monster starts with A alone.
    skill(C).Skill_Star = 3;
    row<MonsterRow>(MONSTER).Skill_List = {{C, "skill1"}, {A, "skill2"}};
    start();
    EXPECT_THAT(entry(102).skill_list, ElementsAre(A));
    EXPECT_EQ(entry(102).combo, COMBO + 4'000'000);
    EXPECT_THAT(entry(201).skill_list, ElementsAre(A));
    fight->next_round();
    run(1);
    EXPECT_EQ(recorded<act::AddBuff>(102).size(), 1u) << "the passive that equipment lends";

    // The eighth number is the monsters' stars. Three of them open C, and the skills keep the
    // order of the monster's row.
    stage.Att_Aid = {0, 0, 0, 0, 0, 0, 0, 3};
    start();
    EXPECT_THAT(entry(201).skill_list, ElementsAre(C, A));
}

TEST_F(Setups, WoundsAreCarriedOver) {
    const struct {
        double cost, hero;
        // Everybody has 1000 life. A hero whose cost reaches its whole life is left with 1, while
        // an enemy that lost exactly 1000 stands at 0. Only DEAD takes the enemy out of the fight;
        // the hero stays in the list with 0 life and no skill points.
        std::optional<double> enemy;
    } CASES[] = {{300, 700, 700}, {1000, 1, 0}, {1001, 1, 1}, {Wounds::DEAD, 0, {}}};
    for (const auto& [cost, heros, enemys] : CASES) {
        options.mychars = {{.char_id = LEADER, .cost_hp = cost, .left_sp = 50}};
        // An index of 101 means unit 201, as waves are counted from 1 here. The first entry names
        // MONSTER, but place 3 holds MONSTER + 1, so it doesn't apply and 203 keeps its 1000.
        options.npc_save = {{.idx = 103, .monster_id = MONSTER, .cost_hp = 5},
                            {.idx = 101, .cost_hp = cost}};
        start();
        EXPECT_EQ(entry(104).comming_hp, heros);
        EXPECT_EQ(entry(104).init_sp, heros > 0 ? 50 : 0);
        EXPECT_EQ(entry(102).comming_hp, 1000);
        EXPECT_EQ(entry(203).comming_hp, 1000);
        // An enemy marked as dead isn't created at all, so its entry may be read only after this
        // check.
        EXPECT_EQ(fight->unit(201) ? std::optional(entry(201).comming_hp) : std::nullopt, enemys);
    }

    // The leader is still marked DEAD by the last case, but this stage doesn't carry the heroes'
    // wounds over: 1000 + 900 + 900 = 2800. The next stage ignores those of the enemies too.
    options.npc_save = {{.idx = Wounds::EVERY_ENEMY, .cost_hp = 100}};
    stage.Stage_ID = 780100001;
    start();
    EXPECT_EQ(entry(104).comming_hp + entry(201).comming_hp + entry(203).comming_hp, 2800);
    stage.Stage_ID = 610200001;
    start();
    EXPECT_EQ(entry(201).comming_hp, 1000);
}

TEST_F(Setups, TowerBuffsAddUpAndAdjustmentsFollow) {
    buff(1, BuffType::ATTRIBUTES, {{Attrib::PHYATT, {5, 250}}, {Attrib::SP_INIT, {0, 500}}});
    buff(2, BuffType::ATTRIBUTES, {{BuffEffect::HEALING, {0, 500}}, {Attrib::ATTSPEED, {0, 500}}});
    row<CharacterRow>(LEADER_ROW).Att_SP = 1000;
    using Kind = Adjustment::Kind;
    // Equal buffs add up before they are applied: 100 attack + 2 × 5 + 2 × 250 thousandths of 100
    // = 160. The healing effect raises the full life to 1500, and the wound of 300 comes off after
    // that, leaving 1200. Adjustments work in the order of the list. Dodge is set to 10 for
    // everybody, then becomes 5 on side 1 and 9 for the enemies, and 203 ends at 9 + 3 = 12.
    options = {
        .mychars = {{.char_id = LEADER, .cost_hp = 300}, {.char_id = PET_ROW, .cost_hp = -1}},
        .buffs = {1, 1, 2},
        .adjustments = {{Adjustment::EVERYBODY, {{{Attrib::DODGE, Kind::SET, 10}}}},
                        {Adjustment::SIDE_1, {{{Attrib::DODGE, Kind::PERCENT, 50}}}},
                        {Adjustment::ENEMIES, {{{Attrib::DODGE, Kind::SUBTRACT, 1}}}},
                        {203, {{{Attrib::DODGE, Kind::ADD, 3}}, 2000, 7}}}};
    start();
    const Unit& leader = *fight->unit(104);
    EXPECT_EQ(leader.get_attrib(Attrib::PHYATT), 160);
    EXPECT_EQ(leader.stored(Attrib::ATTSPEED), 1500);
    EXPECT_EQ(entry(104).max_hp, 1500);
    EXPECT_EQ(entry(104).comming_hp, 1200);
    EXPECT_EQ(entry(104).init_sp, 1000);
    EXPECT_EQ(entry(102).comming_hp, 0) << "more life brings nobody back";
    EXPECT_EQ(leader.get_attrib(Attrib::DODGE), 5);
    EXPECT_EQ(fight->unit(201)->get_attrib(Attrib::DODGE), 9);
    EXPECT_EQ(fight->unit(203)->get_attrib(Attrib::DODGE), 12);
    EXPECT_EQ(entry(203).comming_hp, 2000);
    EXPECT_EQ(entry(203).init_sp, 7);
}

TEST_F(Setups, MonstersAreScaledToTheStagesPower) {
    // Power is the root of a product of attack and life, so doubling both doubles it. The two
    // monsters share the target, and each is scaled by the same factor.
    const double own = 2 * get_monster_attrib(tables, MONSTER).power;
    const auto lifeFor = [&](double target) {
        stage.Att_Aid = {0, 0, 0, 0, 0, 0, 0, 0, target};
        start();
        return entry(201).max_hp;
    };
    EXPECT_EQ(lifeFor(own / 2), 1000) << "a floor only raises";
    EXPECT_EQ(lifeFor(2 * own), 2000);
    EXPECT_EQ(fight->unit(201)->get_attrib(Attrib::PHYATT), 200);
    // A negative target is a percentage of max_power, which isn't set yet.
    EXPECT_THAT([&] { lifeFor(-50); }, testing::Throws<CombatError>());
    // With max_power at the monsters' own power, -50 asks for half of it, so here the target does
    // lower them. The saved wound comes off after the scaling: 500 - 100 = 400.
    options = {.npc_save = {{.idx = 101, .cost_hp = 100}}, .max_power = own};
    EXPECT_EQ(lifeFor(-50), 500);
    EXPECT_EQ(fight->unit(201)->HP(), 400);
    EXPECT_EQ(entry(201).comming_hp, 400);

    tables.put<Damage_DerateRow>({{1, 22500, 20}});
    // With defence and a derating row, power no longer grows in a straight line with the factor,
    // so the result is checked to within 5. The second monster has no attack and thus no power. It
    // stays as it is, and the first must reach the 5000 alone.
    row<MonsterRow>(MONSTER).Physics_Def = 5000;
    row<MonsterRow>(MONSTER + 1).Physics_At = 0;
    lifeFor(5000);
    EXPECT_NEAR(calc_power_by_atrib_list(tables, fight->unit(201)->attrib_list()).power, 5000, 5);
    EXPECT_EQ(entry(203).max_hp, 1000) << "nothing would give it power";
}

TEST_F(Setups, AHelperTakesThePlaceOfItsOwnCharacterOrAFreeOne) {
    // One helper takes over 102, and the pet leaves the fight. The other finds its place taken and
    // gets the free 101, while the leader keeps 104.
    stage.Yuanzhu_List = {{{MONSTER, 7}}, {{MONSTER, 4}}};
    start();
    EXPECT_THAT(guids(), ElementsAre(104, 102, 201, 203, 101));
    EXPECT_EQ(entry(102).type, UnitType::SUPPORT);
    EXPECT_EQ(fight->get_role_by_id(PET_ROW), nullptr);

    // Ten helpers are more than side 1 has places for.
    stage.Yuanzhu_List = {std::vector<MonsterAtSlot>(10, {MONSTER, 1})};
    EXPECT_THAT([&] { start(); }, Fails("yuanzhu pos error"));
}

TEST_F(Setups, TheStorysUnitsWaitFrozen) {
    // The stage names event 1 alone. The unit of event 2 turns up as well, so it is reached
    // through the first. Place 15 in the third wave is 405.
    std::map<int64_t, BattleEvent> events = {{1, {2, 1, {{1, MONSTER}}}},
                                             {2, {3, 3, {{15, MONSTER}}}}};
    // Captures events by reference, so the change to event 2 further down is seen by the next
    // start().
    options.events = [&](int64_t id) {
        return events.contains(id) ? std::optional(events[id]) : std::nullopt;
    };
    stage.Z_Event = {1};
    // The second event puts its unit into wave 3, which needs a row of its own even if that row is
    // empty.
    stage.Monster_List.resize(3);
    start();
    EXPECT_EQ(entry(405).type, UnitType::EVENT);
    EXPECT_FALSE(fight->unit(101)->isFighting());
    // A unit of the story is created with the fight but takes no part until it is added here.
    StoryHooks(*fight).add_unit(1);
    EXPECT_TRUE(fight->unit(101)->isFighting());

    // Place 4 is the leader's, and an event may not put a unit on a taken place.
    events[2].b_add_unit = {{4, MONSTER}};
    EXPECT_THAT([&] { start(); }, Fails("zevent 2 pos exist"));
}

TEST_F(Setups, TheTutorialHasNeitherAutoFightNorEnemyCombosAndUsesAreCounted) {
    stage.Stage_ID = SECOND_FIGHT_STAGE;
    row<MonsterRow>(MONSTER).Combo_Skill = {COMBO};
    for (const int64_t id : {LEADER_ROW, PET_ROW})
        row<CharacterRow>(id).Skill_List = {{A, "", 100}};
    for (auto& member : team.role_list) member.role.skill_list.push_back({A, 1});
    start();
    fight->next_round();
    // The request is ignored in this stage, so the flag stays false.
    fight->set_auto_fight(true);
    EXPECT_FALSE(fight->get_auto_fight());
    fight->set_sp();
    fight->init_sp_to_ctrl();
    EXPECT_EQ(screen.sp, (std::map<int, double>{{2, 1000}, {4, 1000}}));
    fight->do_QTE({1});
    run(2);
    // The first combo uses up the skill points, so the second is refused at once.
    EXPECT_TRUE(fight->do_combo(*fight->unit(102), true));
    EXPECT_FALSE(fight->do_combo(*fight->unit(102), true));

    EXPECT_THAT(recorded<act::Combo>(201), IsEmpty());
    // An unused combo is listed with 0 for the leader, whose single use is of A.
    const SkillUses uses{
        SECOND_FIGHT_STAGE,
        {{104, LEADER_ROW, 1000, {{A, 1}, {COMBO, 0}}}, {102, PET_ROW, 1000, {{COMBO, 1}}}}};
    EXPECT_TRUE(fight->get_rcd().ext_log == uses);
}

TEST_F(Setups, TheCatRunsToItsGoalAndIsJoinedAsItGetsHurt) {
    stage.StageType = StageKind::CAT_RUN;
    stage.Monster_List = {{MONSTER}};
    // The first helper, given place 0, becomes three units, 211 to 213. The second row gives 225
    // and 221 in the order written, and the third 231.
    stage.Yuanzhu_List = {{{MONSTER, 0}}, {{MONSTER, 5}, {MONSTER, 1}}, {{MONSTER, 101}}};
    team.role_list.pop_back();
    // With no skills the leader can't hurt the cat, so the damage below is exactly what the test
    // deals.
    team.role_list[0].role.skill_list.clear();
    start();
    EXPECT_THAT(guids(), ElementsAre(104, 201, 211, 212, 213, 225, 221, 231));
    fight->next_round();
    run(1);
    Unit& cat = *fight->unit(201);
    CatRun& race = *fight->catRun();
    // An unhurt cat releases nobody.
    EXPECT_THAT(race.update().released, IsEmpty());

    // Half of its life is enough for the first two groups. Each update releases one group at most,
    // so they come in two calls and the third group stays behind.
    hurt(cat, cat, 500);
    EXPECT_EQ(race.update().released.size(), 3u);
    const CatRun::Progress progress = race.update();
    // In one second the cat covers 80 of the way from 610 to 2880.
    EXPECT_NEAR(progress.move_percent, 100 * 80 / (2880 - 610.0), 1e-9);
    ASSERT_EQ(progress.released.size(), 2u);
    EXPECT_EQ(progress.released[0]->position().x, cat.position().x + 150);
    EXPECT_THAT(race.update().released, IsEmpty());

    StoryHooks::add_one_unit(*progress.released[0]);
    run(STEP);
    hurt(cat, *progress.released[0], 10);
    // The 10 dealt just now don't enter the total.
    EXPECT_EQ(fight->get_total_hit(1), 500);
    EXPECT_EQ(run(60), Winner::SIDE_1);
    EXPECT_EQ(cat.position().x, CatRun::GOAL);
}

TEST_F(Setups, TheServersFightsHaveTheirOwnModesAndSteps) {
    // The conditions stop at the first that fails, so the fight is played to its end only when
    // mode, step and log are as expected. A log of skill uses is kept by the two fights against a
    // stage and not by those between teams.
    const auto is = [](const auto& made, Mode mode, bool logs) {
        return made->type() == mode && made->get_inner_dt() == 0.1 &&
               made->get_rcd().ext_log.has_value() == logs && playToEnd(*made) != Winner::NONE;
    };
    EXPECT_TRUE(is(create_role_list_pvp(context(), team, team), Mode::TWO_TEAMS, false));
    EXPECT_TRUE(is(create_role_list_influence_pvp(context(), team, team), Mode::TWO_TEAMS, false));
    EXPECT_TRUE(is(create_role_list_group_pvp(context(), team, team), Mode::GROUP, false));
    EXPECT_TRUE(is(create_role_list_group_pve(context(), team, stage), Mode::GROUP, true));
    EXPECT_TRUE(is(create_role_list_influence_pve(context(), team, stage), Mode::GROUP, true));
}

TEST_F(Setups, ATeamFightTakesReadyAttributesAndTheTeamsSkills) {
    passive(A, {SkillExt::SECONDS, 1});
    // Ready attributes come in ten-thousandths: 15000 is 1.5 attack and 3e6 is a pool of 300. Guid
    // 3 becomes 103 on the first side and 203 on the second.
    const std::vector<ReadyHero> side = {
        {.guid = 3,
         .id = LEADER_ROW,
         .attrib_list = {{Attrib::MAXHP, 5e6}, {Attrib::PHYATT, 15000}, {Attrib::SP, 3e6}}}};
    std::vector<TeamSkills> skills = {{203, {A}}};
    fight = create_role_list_teamfight(context(), side, side, skills);
    EXPECT_EQ(fight->get_inner_dt(), 0.2);
    EXPECT_EQ(fight->unit(103)->get_attrib(Attrib::PHYATT), 1.5);
    // A negative amount is refused, and 500 is cut to the 300 that the pool holds.
    EXPECT_FALSE(fight->update_sp(-1, 2));
    EXPECT_TRUE(fight->update_sp(500));
    EXPECT_EQ(fight->get_rcd().result.SP, (SpPool{300, 300, 0}));
    fight->next_round();
    // The passive goes off once each second, so 1.5 seconds hold a single buff.
    run(1.5);
    EXPECT_EQ(recorded<act::AddBuff>(203).size(), 1u);

    // Skills can be given only to a unit that is in the fight, and nobody stands at 101.
    skills[0].guid = 101;
    EXPECT_THAT([&] { create_role_list_teamfight(context(), side, side, skills); },
                Fails("team lead not find"));
}

TEST_F(Setups, MonstersComeAndGoWhileAFightRuns) {
    const MonsterAttrib data = get_monster_attrib(tables, MONSTER);
    monster(101);
    // With no enemy in the first wave the fight stands at round 2, where 304 belongs. The unit
    // added to side 2 next takes the place after it, 305.
    create_monster(*fight, data, 304);
    EXPECT_EQ(fight->round(), 2);
    EXPECT_EQ(add_role(*fight, data, 2, screen).g_guid(), 305);
    EXPECT_THAT([&] { add_role(*fight, data, 3, screen); }, Fails("role_list not find"));
    EXPECT_THAT([&] { remove_role(*fight, 306); }, Fails("guid 306 not find when remove"));
    // Removing one of two enemies decides nothing; the fight ends when the last one is gone.
    remove_role(*fight, 304);
    EXPECT_EQ(run(1), Winner::NONE);
    remove_role(*fight, 305);
    EXPECT_EQ(run(1), Winner::SIDE_1);
}

struct Story : Sparring {
    // Gives a new object at each call, so whatever a hook changes has to be kept in the fight
    // itself.
    StoryHooks story() { return StoryHooks(*fight); }
};

TEST_F(Story, Conditions) {
    using Of = BattleCondition::OfUnit;
    monster(101, {NORMAL});
    Unit& wounded = monster(201);
    monster(202);
    run(3);
    // A removed unit counts as dead and as having no life left, and its place can still be asked
    // for. A place that never had a unit throws instead.
    story().remove_unit(12);
    story().add_buff(11, 5);
    // All parts that are set must hold, and an empty condition does. The time must have been
    // passed, so 3 fails after 3 seconds, while the time left may equal the limit of 87. Life is
    // in percent and the limit is included: 900 of 1000 meets 90 but not 89. For unit_pos_dead
    // each place listed has to be dead.
    const std::pair<BattleCondition, bool> CASES[] = {
        {{}, true},
        {{.round = 2}, false},
        {{.round = 1, .time = 3}, false},
        {{.round = 1, .time = 2.9}, true},
        {{.lefttime = 87}, true},
        {{.lefttime = 86}, false},
        {{.team1_unit_lives = 0}, false},
        {{.team2_unit_lives = 1}, true},
        {{.unit_pos_dead = {12}}, true},
        {{.unit_pos_dead = {12, 11}}, false},
        {{.unit_pos_lefthp = Of{11, 90}}, true},
        {{.unit_pos_lefthp = Of{11, 89}}, false},
        {{.unit_pos_lefthp = Of{12, 1}}, true},
        {{.unit_pos_buff = Of{11, 4}}, true},
        {{.unit_pos_buff = Of{11, 5}}, false},
        {{.unit_pos_skill = Of{1, NORMAL}}, true},
        {{.unit_pos_skill = Of{1, A}}, false},
    };
    ASSERT_EQ(wounded.HP(), 900);
    for (int place = 0; const auto& [condition, holds] : CASES)
        EXPECT_EQ(story().check_condition(condition), holds) << place++;
    EXPECT_THAT([&] { story().check_condition({.unit_pos_dead = {9}}); }, Fails("pos 9 not find"));
}

TEST_F(Story, ASkillIsCastAtOnceAtItsTargetEvenWhileItCoolsDown) {
    // The area is small and lies around the target, so hitting 207 and not 201 shows that place 17
    // was used as its centre.
    skill(A).Skill_Range = {SkillRange::ENEMIES, SkillRange::AROUND_POINT, {100, 100}};
    // The wait keeps the unit from casting A by itself within the second that is run, so the
    // damage can come from the story alone.
    skill(A).Skill_Cost = {.cooldown = 50, .wait = 50};
    monster(101, {A}).bind(screen);
    monster(201);
    monster(207);
    story().skill(1, A, "skill2", 17);
    // The view hears of the skill before any step is run. It isn't recorded among the unit's own
    // skills, as skillsOf(101) stays empty.
    EXPECT_THAT(screen.seen, ElementsAre("skill 1"));
    run(1);
    EXPECT_THAT(damageTo(207), ElementsAre(100));
    EXPECT_THAT(damageTo(201), IsEmpty());
    EXPECT_THAT(skillsOf(101), IsEmpty());
    EXPECT_THAT([&] { story().skill(1, 77, "skill1"); }, Fails("skill 77 can not create"));
}

TEST_F(Story, MovesKillsAndFillsUnits) {
    Unit& unit = monster(101, {NORMAL, COMBO});
    monster(201);
    int arrivals = 0;
    // The callback comes with the next step even when there is no way to go. The counter is
    // captured by reference and has to outlive the move.
    story().move(1, 350, [&] { ++arrivals; });
    run(STEP);
    EXPECT_EQ(arrivals, 1) << "it is there already";
    story().move(1, 190, [&] { ++arrivals; });
    run(2);
    EXPECT_EQ(arrivals, 2);
    // A unit that the story moves doesn't attack on its way.
    EXPECT_THAT(skillsOf(101), IsEmpty());

    story().set_role_sp(1, 5000);
    EXPECT_EQ(unit.SP().cur, 5000);
    fight->set_auto_fight(true);
    EXPECT_TRUE(story().combo(1));
    EXPECT_EQ(unit.SP().cur, 1000);

    unit.bind(screen);
    unit.set_attrib(Attrib::PHYATT, 7);
    EXPECT_EQ(unit.get_attrib(Attrib::PHYATT), 7);
    // Place 11 is 201, the last enemy, so one step is enough to decide the fight.
    story().dead(11);
    EXPECT_EQ(run(STEP), Winner::SIDE_1);
}

}  // namespace
}  // namespace game::combat
