// Buffs, from their rows to their end, and the passive skills.
#include "app/combat/Sparring.h"

namespace game::combat {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using BuffRules = Sparring;

// Buff 3 is a bundle and comes out as its members 1 and 2, in that order. Member 1 loses its
// effect of type 0. The other has the value 50 at level 1 with three stars; at level 2 with five
// stars it has 50 + 10 + 1 = 61. Its share is (100 + 50) / 1000 = 0.15, and the delay of 15 counts
// tenths of a second. With two stars nothing comes.
TEST_F(BuffRules, GrowWithLevelAndTheCastersStars) {
    BuffRow& timed = buff(1, BuffType::STUN, {{0, {9}}, {Attrib::PHYDEF, {50, 100}}});
    timed.Grow_Para = {10, 0};
    timed.Star_Grow = {1, 50};
    timed.Time_Eff = {Lifetime::SECONDS, 3, 6};
    timed.Probably_Eff = 1;
    buff(2, BuffType::SLOW_TICKS).Time_Eff = {Lifetime::TICKS, 4, 1};
    buff(3, BuffType::BUNDLE, {{.member = 1}, {.member = 2}});
    skill(A).Buff_ID2 = {{3, 60, 15, {3, 5}, {4, 5, 6}, {5}}};

    EXPECT_THAT(buffsOf(tables, skill(A), 2, 2), IsEmpty());
    EXPECT_EQ(buffsOf(tables, skill(A), 1, 3).at(0).firstEffect().value, 50);
    const std::vector<BuffMeta> buffs = buffsOf(tables, skill(A), 2, 5);
    ASSERT_EQ(buffs.size(), 2u);
    ASSERT_EQ(buffs[0].effect.size(), 1u);
    EXPECT_EQ(buffs[0].effect[0].value, 61);
    EXPECT_EQ(buffs[0].effect[0].percent, 0.15);
    EXPECT_EQ(buffs[0].length, 6);
    EXPECT_EQ(buffs[0].percent, 63);
    EXPECT_EQ(buffs[0].delay, 1.5);
    EXPECT_EQ(buffs[1].length, 10);
    EXPECT_EQ(buffs[1].percent, 60);
    EXPECT_EQ(buffs[1].interval(), 1);
}

TEST_F(BuffRules, EachKindIsResistedByItsOwnAttribute) {
    const std::pair<int, int> RESISTED[] = {{1, 41}, {2, 42},  {3, 45},  {4, 43},
                                            {5, 44}, {6, 47},  {7, 46},  {8, 48},
                                            {9, 49}, {22, 50}, {23, 51}, {38, 52}};
    for (const auto& [kind, attribute] : RESISTED) {
        restart();
        buff(1, BuffType(kind));
        Unit& holder = monster(201, {}, {{attribute, 20}});
        // The chance of 60 less the resistance of 20 leaves 40 percent, or 400 in a thousand. A
        // roll of 401 therefore just misses and 400 just hits, which fixes both the attribute and
        // the edge.
        rolls = {401, 400};
        give(holder, 1, nullptr, 60);
        EXPECT_FALSE(holder.buffs.holds(BuffType(kind))) << kind;
        give(holder, 1, nullptr, 60);
        EXPECT_TRUE(holder.buffs.holds(BuffType(kind))) << kind;
    }
}

TEST_F(BuffRules, StackToTheirLimitAndThenOnlyRenew) {
    buff(1, BuffType::ATTRIBUTES, {{Attrib::PHYATT, {10, 100}}}).Sub_Type.limit = 3;
    monster(101);
    Unit& holder = monster(201);
    // Each layer adds 10 and 100 thousandths of the base of 100, so 20 in all: 120, 140, 160. The
    // fourth finds the limit of 3 and adds nothing.
    for (const double attack : {120, 140, 160, 160}) {
        give(holder, 1);
        EXPECT_EQ(holder.get_attrib(Attrib::PHYATT), attack);
        run(1);
    }
    EXPECT_EQ(holder.get_attrib(Attrib::PHYATT, WITHOUT_BUFFS), 100);
    // The last one was given a second ago and lasts five, so all three layers hold for four more
    // seconds and then end in the same step. The first layer, unless renewed, would have ended
    // long before.
    run(4 - STEP);
    EXPECT_EQ(holder.get_attrib(Attrib::PHYATT), 160);
    run(STEP);
    EXPECT_EQ(holder.get_attrib(Attrib::PHYATT), 100);
    EXPECT_EQ(recorded<act::AddBuff>(201).size(), 4u) << "it flashes up each time";
    EXPECT_THAT(recorded<act::RemoveBuff>(201), IsEmpty());
}

TEST_F(BuffRules, OfOneGroupReplaceEachOtherButForLifeSteal) {
    buff(1, BuffType::BLEEDING).Sub_Type = {5, -1};
    buff(2, BuffType::POISON).Sub_Type = {5, -1};
    buff(3, BuffType::LIFE_STEAL).Sub_Type = {5, -1};
    Unit& holder = monster(201);
    holder.bind(screen);
    for (const int id : {1, 2, 3}) give(holder, id);
    // The poison ends the bleeding before it shows itself. Life steal has the same group, yet no
    // "buff ends 2" comes before it.
    EXPECT_THAT(screen.seen, ElementsAre("buff 1", "buff ends 1", "buff 2", "buff 3"));
    EXPECT_FALSE(holder.buffs.holds(BuffType::BLEEDING));
}

TEST_F(BuffRules, AttackSpeedIsAnIntervalWithALimit) {
    buff(1, BuffType::ATTRIBUTES, {{Attrib::ATTSPEED, {0, 500}}});
    Unit& slow = monster(101, {}, {{Attrib::ATTSPEED, 1160}, {Attrib::MAXHP, 999.7}});
    Unit& quick = monster(102, {}, {{Attrib::ATTSPEED, 8000}});
    // Cut to a whole number, not rounded: 999.7 would otherwise give 1000.
    EXPECT_EQ(slow.maxHP(), 999);
    EXPECT_NEAR(slow.get_attrib(Attrib::ATTSPEED), 2.99909, 1e-5);
    give(slow, 1);
    give(quick, 1);
    EXPECT_NEAR(slow.get_attrib(Attrib::ATTSPEED, WITHOUT_BUFFS), 1.499545, 1e-5);
    // The interval has a lower limit, which a speed of 8000 with the buff on top runs into.
    EXPECT_EQ(quick.get_attrib(Attrib::ATTSPEED), 0.33);
}

// The second number of an effect is in thousandths. With 2000 life on the holder, {5, 10} makes 5
// + 20 = 25; by the caster's life of 1000, {3, 10} makes 3 + 10 = 13. The length of 4 counts hits
// and not rounds, so two effects give 1, 2, 1, 2.
TEST_F(BuffRules, TickAfterTheirDelayOnceForEachEffect) {
    const struct {
        std::vector<BuffEffect> effects;
        std::vector<double> ticks;
    } CASES[] = {
        {{{BuffEffect::DAMAGE, {5, 10}}}, {25, 25, 25, 25}},
        {{{BuffEffect::DAMAGE_TOO, {0, -255}}}, {25, 25, 25, 25}},
        {{{BuffEffect::DAMAGE, {1}}, {BuffEffect::DAMAGE, {2}}}, {1, 2, 1, 2}},
        {{{BuffEffect::HEALING, {-5, 10}}}, {-20, -20, -20, -20}},
        {{{BuffEffect::DAMAGE_BY_CASTERS_LIFE, {3, 10}}}, {13, 13, 13, 13}},
    };
    for (const auto& [effects, ticks] : CASES) {
        restart();
        buff(1, BuffType::POISON, effects).Time_Eff = {Lifetime::TICKS, 4};
        Unit &caster = monster(101), &holder = monster(201, {}, {{Attrib::MAXHP, 2000}});
        holder.buffs.do_buff(BuffMeta(tables, {1, 100, 10}, 1), caster, nullptr, {}, false);
        run(5);
        EXPECT_EQ(damageTo(201), ticks);
    }
    // These look at the last case only, as each restart begins a new record. The delay of 10 puts
    // the first tick at one second, and the buff goes with its fourth. The first hit leaves 2000 -
    // 13 = 1987.
    EXPECT_THAT(timesOf<act::Hit>(201), ElementsAre(1, 1.375, 1.875, 2.375));
    EXPECT_THAT(timesOf<act::RemoveBuff>(201), ElementsAre(2.375));
    EXPECT_EQ(recorded<act::Hit>(201)[0], (act::Hit{13, HitType::TICK, 0, 101, 1987}));
}

// The shields stand on either side of the poison in the order of buffs, so a tick takes away an
// entry before its own and then one behind it. Neither may make the round over the buffs skip or
// repeat another; the stun at the end shows that it is still reached.
TEST_F(BuffRules, ATickMayUseUpAShieldThatComesBeforeOrAfterIt) {
    for (const int shield : {1, 3}) buff(shield, BuffType::EFFECTS, {{BuffEffect::SHIELD, {5}}});
    buff(2, BuffType::POISON, {{BuffEffect::DAMAGE, {20}}}).Time_Eff = {Lifetime::TICKS, 3};
    buff(4, BuffType::STUN);
    skill(A).Dam_Type = {DamageKind::FIXED};
    skill(A).Buff_ID = {{1}, {2}, {3}, {4}};
    Unit& holder = monster(201);
    strike(monster(101), A, {&holder});
    run(STEP);
    EXPECT_TRUE(holder.control.yun);
    run(2);
    // The blow itself deals 0. Each of the first two ticks uses up one shield, 20 - 5 = 15, and
    // the third meets none.
    EXPECT_THAT(damageTo(201), ElementsAre(0, 15, 15, 20));
    // Both shields and the poison; the stun is still running.
    EXPECT_EQ(recorded<act::RemoveBuff>(201).size(), 3u);
}

TEST_F(BuffRules, ChangeSpInEveryStepUnlessItIsShielded) {
    buff(1, BuffType::SP_CHANGE, {{1, {30}}}).Time_Eff = {Lifetime::TICKS, 5};
    buff(2, BuffType::SP_CHANGE, {{1, {-20}}}).Time_Eff = {Lifetime::TICKS, 2};
    buff(3, BuffType::SP_SHIELD);
    monster(101);
    Unit& holder = monster(201, {COMBO});
    // A second is enough for all ticks, since these buffs work in every step: 5 × 30 = 150, then
    // 150 - 2 × 20 = 110. Under the shield the same loss changes nothing.
    const auto after = [&](int id) {
        give(holder, id);
        run(1);
        return holder.SP().cur;
    };
    EXPECT_EQ(after(1), 150);
    EXPECT_EQ(after(2), 110);
    after(3);
    EXPECT_EQ(after(2), 110);
}

TEST_F(BuffRules, ADrainHealsByWhatTheAttackHasDealt) {
    buff(1, BuffType::DRAIN, {{1, {3, 500}}});
    skill(A).Follow_Skill_ID = {{B}};
    skill(B) = {
        .Skill_ID = B, .Skill_Range = {SkillRange::FRIENDS, SkillRange::SELF}, .Buff_ID = {{1}}};
    Unit& caster = monster(101, {A});
    monster(201);
    // Leaves room for the healing.
    caster.setHP(1);
    give(caster, 1);
    run(1);
    // Given by itself, the buff follows no damage and heals its fixed 3. Then the attack's follow
    // skill gives it again: its own hit is the 0, and the healing is 3 + 500 thousandths of the
    // 100 dealt = 53.
    EXPECT_THAT(damageTo(101), ElementsAre(-3, 0, -53));
    EXPECT_THAT(recorded<act::AddBuff>(101), IsEmpty());
}

TEST_F(BuffRules, ControlEffectsInterruptAllButManualSkills) {
    const struct {
        BuffType type;
        int64_t skill;
        bool manual, interrupted;
    } CASES[] = {
        {BuffType::FREEZE, NORMAL, false, true},   {BuffType::PETRIFY, NORMAL, false, true},
        {BuffType::STUN, A, false, true},          {BuffType::SILENCE, A, false, true},
        {BuffType::SILENCE, NORMAL, false, false}, {BuffType::FREEZE, A, true, false},
    };
    for (const auto& [type, used, manual, interrupted] : CASES) {
        restart();
        buff(1, type);
        Unit& unit = manual ? hero(101, {used}) : monster(101, {used});
        monster(201);
        if (manual) fight->do_QTE({1});
        // Two steps let the skill begin but not yet hit, so the control effect arrives in the
        // middle of it.
        run(2 * STEP);
        give(unit, 1);
        run(1);
        // Silence stops skill A but lets the normal attack finish, although the unit is barred
        // from skills afterwards. A skill started by hand finishes too, and there the effect
        // doesn't take hold at all.
        EXPECT_EQ(damageTo(201).empty(), interrupted) << int(type);
        EXPECT_EQ(unit.anti_skill(), !manual);
        EXPECT_EQ(unit.buffs.holds(type), !manual);
    }
}

TEST_F(BuffRules, TauntsAndEndlessBuffsGoWithTheirSource) {
    buff(1, BuffType::TAUNT);
    buff(2, BuffType::EFFECTS).Time_Eff.amount = Lifetime::WHILE_SOURCE_LIVES;
    Unit &holder = monster(101), &near = monster(201), &far = monster(205),
         &furthest = monster(207);
    give(holder, 1, &furthest);
    give(holder, 1, &far);
    give(holder, 2, &far);
    run(1);
    // The later taunt counts, even with an enemy standing nearer. Once its source has fallen, the
    // holder turns to the nearest enemy and not back to the source of the earlier taunt.
    EXPECT_EQ(holder.targeting.target(), &far);
    far.setHP(0);
    run(STEP);
    EXPECT_EQ(holder.targeting.target(), &near);
    EXPECT_EQ(recorded<act::RemoveBuff>(101).size(), 2u);
}

struct PassiveSkills : Sparring {
    // Counts firings by the buffs recorded on this unit, so nothing else in a test may give it a
    // recorded buff.
    size_t firings(int guid) { return recorded<act::AddBuff>(guid).size(); }
    /// A skill starts even a cooldown of no length, which lasts to its owner's next step.
    void pass() { run(STEP); }
};

TEST_F(PassiveSkills, CountTheirOwnKindOfEvent) {
    // Each happens twice, in this order.
    enum Event { HURT, HURT_CRITICALLY, TICKED, HEALED, HITS, ATTACKS, HITS_CRITICALLY, EVENTS };
    const std::pair<SkillExt::Trigger, std::vector<int>> CASES[] = {
        {SkillExt::HITS_TAKEN, {HURT, HURT_CRITICALLY}},
        {SkillExt::CRITICAL_HITS_TAKEN, {HURT_CRITICALLY, TICKED}},
        {SkillExt::HEALS_TAKEN, {HEALED}},
        {SkillExt::NORMAL_HITS, {ATTACKS}},
        {SkillExt::HITS, {HITS, ATTACKS, HITS_CRITICALLY}},
        {SkillExt::CRITICAL_HITS, {HITS_CRITICALLY}},
        {SkillExt::ALWAYS, {}},
    };
    // The trigger needs two events. Each kind happens twice in a row, so a kind that counts fires
    // on its second time and leaves the counter at zero for the next. A kind counted by mistake
    // would show up in the list.
    for (const auto& [trigger, expected] : CASES) {
        restart();
        passive(A, {trigger, 2});
        Unit &owner = monster(101, {A}), &enemy = monster(201);
        const std::function<void()> happen[EVENTS] = {
            [&] { hurt(enemy, owner, 10); },
            [&] { hurt(enemy, owner, 10, HitType::CRITICAL); },
            [&] { hurt(enemy, owner, 10, HitType::TICK); },
            [&] { hurt(owner, owner, -10); },
            [&] { hurt(owner, enemy, 10); },
            [&] { strike(owner, NORMAL, {&enemy}); },
            [&] { hurt(owner, enemy, 10, HitType::CRITICAL + 2); },
        };
        std::vector<int> firedAt;
        for (int event = 0; event < EVENTS; ++event) {
            happen[event]();
            // One event alone must not fire, which also shows that no count was left over from the
            // kind before.
            EXPECT_EQ(firings(101), firedAt.size());
            happen[event]();
            if (firings(101) > firedAt.size()) firedAt.push_back(event);
            pass();
        }
        EXPECT_EQ(firedAt, expected) << trigger;
    }
}

// From 1000 life, 600 leaves 400, still above the 30 percent. The next 100 reaches exactly 300 and
// fires. Another 150 starts from below the limit, so it isn't a fall through it and doesn't fire
// again. The first parameter chooses whose life counts: 1 the owner's, 2 also that of friends, 3
// that of enemies.
TEST_F(PassiveSkills, WatchTheLifeOfTheirOwnerItsFriendsOrItsEnemies) {
    for (const auto& [whose, expected] :
         std::map<int, std::vector<int>>{{1, {101}}, {2, {101, 102}}, {3, {201}}}) {
        restart();
        passive(A, {SkillExt::LIFE_FALLS, double(whose), 30});
        monster(101, {A});
        monster(102);
        Unit& enemy = monster(201);
        std::vector<int> firedFor;
        for (const int guid : {101, 102, 201})
            for (const double damage : {600, 100, 150}) {
                hurt(enemy, *fight->unit(guid), damage);
                if (firings(101) > firedFor.size()) {
                    EXPECT_EQ(damage, 100);
                    firedFor.push_back(guid);
                }
                pass();
            }
        EXPECT_EQ(firedFor, expected);
    }
}

TEST_F(PassiveSkills, CountCombosAndSeconds) {
    passive(A, {SkillExt::COMBO_HITS, 1, 1});
    passive(B, {SkillExt::COMBO_HITS, 2, 1});
    passive(C, {SkillExt::SECONDS, 2});
    Unit &own = monster(101, {COMBO, A}), &others = monster(102, {COMBO, B});
    monster(103, {C});
    monster(201);
    for (Unit* performer : {&own, &others}) {
        performer->setSP(1000);
        fight->do_combo(*performer, true);
        pass();
    }
    // With 1 as its first parameter the skill hears only its owner's combo, with 2 also a
    // friend's.
    EXPECT_EQ(firings(101), 1u);
    EXPECT_EQ(firings(102), 2u);
    run(5);
    // At two and at four seconds; the third would come at six.
    EXPECT_EQ(firings(103), 2u);
}

TEST_F(PassiveSkills, NeitherDrawNorCountWhileCoolingDown) {
    passive(A, {SkillExt::HITS_TAKEN, 1}).Skill_Cost.cooldown = 999;
    Unit &owner = monster(101, {A}), &enemy = monster(201);
    monster(301);
    // Only the first draw is fixed, and it is lost. That must not start the cooldown, so the next
    // hit can still fire.
    rolls = {101};
    hurt(enemy, owner, 10);
    EXPECT_EQ(firings(101), 0u) << "it lost its draw";
    hurt(enemy, owner, 10);
    draws.clear();
    hurt(enemy, owner, 10);
    // While it cools down the skill must not even draw, since a needless draw would shift all
    // later random numbers of the fight.
    EXPECT_THAT(draws, IsEmpty());

    enemy.setHP(0);
    pass();
    fight->next_round();
    hurt(enemy, owner, 10);
    // The cooldown of 999 can't have run out in the meantime: the new round has ended it. One
    // firing belongs to each round.
    EXPECT_EQ(firings(101), 2u) << "once in each round";
}

TEST_F(PassiveSkills, CountTheHitThatTheyDealThemselves) {
    passive(A, {SkillExt::HITS, 3}).Dam_Type = {DamageKind::FIXED, 10};
    skill(A).Skill_Range = {SkillRange::ENEMIES, SkillRange::ALL};
    Unit &owner = monster(101, {A}), &enemy = monster(201);
    std::vector<int> firedAt;
    for (int hit = 1; hit <= 7; ++hit) {
        const double before = enemy.HP();
        hurt(owner, enemy, 1);
        // The plain hit takes 1, so a greater loss means that the skill has added its 10.
        if (before - enemy.HP() > 1) firedAt.push_back(hit);
        pass();
    }
    // After firing on hit 3 the skill's own blow already counts as one, so two more hits are
    // enough each time: 5, then 7.
    EXPECT_THAT(firedAt, ElementsAre(3, 5, 7));
}

TEST_F(PassiveSkills, TwoCounterAttacksDoNotAnswerEachOtherForEver) {
    passive(A, {SkillExt::HITS_TAKEN, 1}).Dam_Type = {DamageKind::FIXED, 10};
    skill(A).Skill_Range = {SkillRange::ENEMIES, SkillRange::GIVEN};
    Unit &left = monster(101, {A}), &right = monster(201, {A});
    const act::Hit first = hurt(left, right, 100);
    // The blow of 100 is answered with 10, and that answer with another 10: 1000 - 100 - 10 = 890
    // on the right. There it stops, because the first skill is cooling down until its owner's next
    // step.
    EXPECT_EQ(left.HP(), 990);
    EXPECT_EQ(right.HP(), 890);
    EXPECT_EQ(first.cur_hp, 890) << "it is recorded last, and a replay ends on it";
}

TEST_F(PassiveSkills, ReviveOnceForEachBlowWithoutSpOrBuffs) {
    for (const int64_t id : {A, B}) {
        passive(id, {SkillExt::LIFE_FALLS, 1, 0}).Dam_Type = {DamageKind::HEAL_BY_LIFE, 0, 30};
        skill(id).Skill_Cost.cooldown = 999;
    }
    buff(3, BuffType::POISON, {{BuffEffect::DAMAGE, {5000}}}).Time_Eff = {Lifetime::TICKS, 9};
    buff(4, BuffType::STUN);
    Unit &owner = monster(101, {A, B, COMBO}), &enemy = monster(201);
    give(owner, 3, &enemy);
    give(owner, 4, &enemy);
    EXPECT_EQ(run(2), Winner::NONE);
    // The poison kills with its first tick and skill A brings the owner back with 30 percent of
    // 1000. There is no second tick, as the buffs were lost with the life.
    EXPECT_THAT(recorded<act::Hit>(101), ElementsAre(act::Hit{5000, -2, 0, 201, 0, 0, 300}));
    EXPECT_EQ(owner.SP().cur, 0);
    EXPECT_FALSE(owner.anti_skill());

    // Skill A is cooling down, so B answers this blow; it was not used up together with A on the
    // first. After that neither is left, and the last blow kills.
    EXPECT_EQ(hurt(enemy, owner, 300).relive, 300);
    EXPECT_FALSE(hurt(enemy, owner, 300).relive);
}

TEST_F(PassiveSkills, ARevivalOfSomebodyElseIsToldOfThatUnit) {
    passive(A, {SkillExt::LIFE_FALLS, 2, 0}).Dam_Type = {DamageKind::HEAL_BY_LIFE, 0, 30};
    skill(A).Follow_Skill_ID = {{B}};
    skill(B) = {.Skill_ID = B, .Skill_Range = {1, SkillRange::GIVEN_TOO}, .Buff_ID = {{2}}};
    Unit &owner = monster(101, {A}), &fallen = monster(102);
    owner.setHP(100);
    EXPECT_FALSE(hurt(monster(201), fallen, 1000).relive);
    // The fall of the friend sets the skill off, but the healing goes to the owner: 100 + 300 =
    // 400. The friend's own hit must therefore not report a revival.
    EXPECT_EQ(recorded<act::Hit>(101).at(0).relive, 400);
    EXPECT_EQ(firings(101), 1u) << "the follow skill is given the first target";
}

}  // namespace
}  // namespace game::combat
