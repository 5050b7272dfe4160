// The damage formula, and what a hit does to the one it reaches.
#include "app/combat/Sparring.h"
#include "app/config/battle/Damage_Derate.h"

namespace game::combat {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using Hits = Sparring;
using Draw = std::pair<int64_t, int64_t>;

// The formula gives 2 + 150% of the monster's 100 attack = 152, and 5% more is 159.6, cut to 159.
// A critical hit multiplies by 1.5 before the range is made: 228, and 239.4 cut to 239.
TEST_F(Hits, DamageIsDrawnUpToFivePercentAboveTheFormula) {
    skill(A).Dam_Type = {DamageKind::PHYSICAL, 2, 150};
    Unit &hitter = monster(101), &target = monster(201);
    strike(hitter, A, {&target});
    EXPECT_EQ(draws.back(), Draw(152, 159));
    EXPECT_EQ(strike(hitter, A, {&target, true, true}).hit_type, HitType::CRITICAL);
    EXPECT_EQ(draws.back(), Draw(228, 239));
}

// Both attacks count for either kind of damage, here 4000 + 6000. A fifth of the matching defence
// comes off first, then the ratio is applied, and fractions are rounded up. Penetration counts
// twice and works like negative defence, so 5000 BLOCK adds a fifth of 10000; it is held at 84999,
// whose fifth is the 16999.8 below. ATTRIB_PHY_UP is added after mitigation, 7500 + 7, and a hit
// that is mitigated completely still does 1.
TEST_F(Hits, DefenceMitigationAndPenetration) {
    tables.put<Damage_DerateRow>({{1, 22500, 20}});
    const struct {
        DamageKind kind;
        std::vector<AttrAmount> hitter, target;
        double damage;
    } CASES[] = {
        // (10000 - 2000) × 85000 / 95000
        {DamageKind::PHYSICAL, {}, {{Attrib::PHYDEF, 10000}}, 7158},
        {DamageKind::MAGICAL, {}, {{Attrib::PHYDEF, 10000}}, 10000},
        {DamageKind::MAGICAL, {}, {{Attrib::MAGDEF, 10000}, {Attrib::MAGMIT, 50}}, 3579},
        // (10000 + 2000) × (2 - 85000 / 95000)
        {DamageKind::PHYSICAL, {{Attrib::BLOCK, 5000}}, {}, 13264},
        // (10000 + 16999.8) × (2 - 85000 / 169999)
        {DamageKind::MAGICAL, {{Attrib::MAGPEN, 1e6}}, {}, 40500},
        {DamageKind::PHYSICAL, {{Attrib::ATTRIB_PHY_UP, 7}}, {{Attrib::PHYMIT, 25}}, 7507},
        {DamageKind::PHYSICAL, {}, {{Attrib::PHYMIT, 100}}, 1},
    };
    // The case is copied, not referenced, because the attacks are appended to its list of
    // attributes.
    for (auto [kind, hitter, target, damage] : CASES) {
        // Each case starts a new fight, in which the guids 101 and 201 are free again.
        restart();
        skill(A).Dam_Type.kind = kind;
        hitter.insert(hitter.end(), {{Attrib::PHYATT, 4000}, {Attrib::MAGATT, 6000}});
        EXPECT_EQ(strike(monster(101, {}, hitter), A, {&monster(201, {}, target)}).value, damage);
    }
}

// Each level above the first adds 5 flat damage and 25 percentage points: level 3 makes 10 + 10
// flat and 150% of 100. Of the star steps the highest one reached counts alone, so 7 stars add 100
// points and not 150.
TEST_F(Hits, GrowWithLevelAndStars) {
    skill(A).Dam_Type.flat = 10;
    skill(A).Dam_Grow = {5, 2500};
    skill(A).Star_Dam_Grow = {{3, 5000}, {5, 10000}};
    Unit& target = monster(201, {}, {{Attrib::MAXHP, 1e6}});
    // The stars are read when a monster is made, so they are set first and each strike gets a new
    // hitter, numbered from 101.
    auto damage = [&, guid = 100](int level, int star) mutable {
        nextMonster.Star_Level = star;
        return strike(monster(++guid), A, {&target}, {}, level).value;
    };
    EXPECT_EQ(damage(1, 2), 110);
    EXPECT_EQ(damage(3, 2), 150 + 20);
    EXPECT_EQ(damage(3, 4), 200 + 20);
    EXPECT_EQ(damage(1, 7), 200 + 10);
    nextMonster.Regular_Dam = 1;
    // With Regular_Dam set, the 20 flat damage is left out and the 150 from the attack remains.
    EXPECT_EQ(damage(3, 2), 150);
}

TEST_F(Hits, FixedDamageAndBothKindsOfHealing) {
    Unit &hitter = monster(101), &priest = monster(102, {}, {{Attrib::HEALTH, 500}});
    Unit &target = monster(201), &grateful = monster(202, {}, {{Attrib::HEALTH2, 50}});
    skill(A).Dam_Type = {DamageKind::FIXED, 0.4, 100};
    // Fixed damage ignores the attack: 0.4 becomes 1, although the skill also names 100%.
    EXPECT_EQ(strike(hitter, A, {&target}).value, 1);

    skill(B).Dam_Type = {DamageKind::HEAL_BY_ATTACK, 20, 80};
    skill(C).Dam_Type = {DamageKind::HEAL_BY_LIFE, 0, 20};
    target.setHP(500);
    // Healing is negative damage, so its range runs from -105 to -100. Without loaded rolls the
    // dice give the lower end, which here is the strongest healing.
    rolls = {-100, -100, -100};
    EXPECT_EQ(strike(hitter, B, {&target}).cur_hp, 600);
    EXPECT_EQ(draws.back(), Draw(-105, -100));
    // The bonuses of healer and healed are applied after the draw: the drawn -100 becomes -150
    // with 500 HEALTH, and -105 with 50 HEALTH2.
    EXPECT_EQ(strike(priest, B, {&target}).value, -150);
    EXPECT_EQ(strike(hitter, B, {&grateful}).value, -105);
    // Healing somebody unhurt reports its full value but doesn't lift the life above its maximum.
    EXPECT_EQ(grateful.HP(), 1000);
    // No roll is left, so 20% of the 1000 life comes with the 5% on top: 210.
    EXPECT_EQ(strike(hitter, C, {&target}).value, -210);
}

// Rolls go up to 1000. The hit needs at most 950 + 100 for HIT - 200 for DODGE = 850, the critical
// at most 300 - 100 = 200.
TEST_F(Hits, RollsForHitAndCritical) {
    Unit& hitter = monster(101, {A}, {{Attrib::HIT, 10}, {Attrib::PHYCRI, 30}});
    Unit& target = monster(201, {}, {{Attrib::DODGE, 20}, {Attrib::PHY_ANTICRI, 10}});
    const Skill& used = *hitter.skill_list.list[0];
    const auto luck = [&](auto roll, std::deque<int64_t> loaded, Unit& at) {
        rolls = loaded;
        const Target rolled = roll(used, at);
        // All loaded rolls must be used up, which also proves how many were drawn: a miss doesn't
        // go on to roll for a critical, and a sure target rolls for nothing else.
        EXPECT_THAT(rolls, IsEmpty());
        return !rolled.mingzhong ? "miss" : rolled.baoji ? "critical" : "hit";
    };
    EXPECT_STREQ(luck(rollTarget, {851}, target), "miss");
    EXPECT_STREQ(luck(rollTarget, {850, 201}, target), "hit");
    EXPECT_STREQ(luck(rollTarget, {850, 200}, target), "critical");
    EXPECT_STREQ(luck(rollSureTarget, {1000}, target), "hit");
    // The same 801 would be a hit with rollTarget, whose limit is 850 here.
    EXPECT_STREQ(luck(rollChannelTarget, {801}, target), "miss");
    EXPECT_STREQ(luck(rollTarget, {1000, 1000}, monster(202)), "hit");
    EXPECT_STREQ(luck(rollChannelTarget, {951}, monster(203)), "miss");

    // Fixed damage hits without a roll and can't be critical.
    skill(A).Dam_Type.kind = DamageKind::FIXED;
    draws.clear();
    EXPECT_STREQ(luck(rollTarget, {}, target), "hit");
    EXPECT_THAT(draws, IsEmpty());
}

// The second number of the ComboHit becomes the hit type, and a critical adds 10 to it: 5 turns
// into 15.
TEST_F(Hits, ChainsAndMarksRaiseACombo) {
    Unit &hitter = monster(101, {}, {{Attrib::CRIFORCE, 50}}), &target = monster(201);
    const act::Hit marked = strike(hitter, A, {&target}, ComboHit{3, 2});
    EXPECT_EQ(marked.value, 195);
    EXPECT_EQ(marked.hit_type, 2);
    const act::Hit critical = strike(hitter, A, {&target, true, true}, ComboHit{0, 5});
    EXPECT_EQ(critical.value, 440);
    EXPECT_EQ(critical.hit_type, 15);
}

// Against a mage the first buff adds 10 and half of the 100, which makes 160. At 300 of 1000 life
// the second one doubles that whole sum to 320. At full life it adds nothing.
TEST_F(Hits, BonusesAgainstJobAndLifeAreNeitherHeldNorAddedToAMiss) {
    buff(1, BuffType(32), {{1, {10, 500}}});
    buff(2, BuffType(400030), {{1, {0, 1000}}});
    skill(A).Buff_ID = {{2}, {1}};
    Unit &hitter = monster(101), &other = monster(201);
    // Set after the first two monsters were made, so the job belongs to unit 202 alone.
    nextMonster.Job_Type = Job::MAGE;
    Unit& mage = monster(202);

    EXPECT_EQ(strike(hitter, A, {&other}).value, 100);
    EXPECT_EQ(strike(hitter, A, {&mage}).value, 160);
    const act::Hit miss = strike(hitter, A, {&mage, false});
    EXPECT_EQ(miss.value, 0);
    EXPECT_EQ(miss.hit_type, HitType::MISS);
    mage.setHP(300);
    EXPECT_EQ(strike(hitter, A, {&mage}).value, 320);
    EXPECT_THAT(recorded<act::AddBuff>(202), IsEmpty());
}

TEST_F(Hits, ImmunitiesStopTheHitAndItsBuffs) {
    const struct {
        BuffType immunity;
        DamageKind kind;
        int type;
        // Whether the skill's own buff still lands. This is apart from the hit type: under
        // NO_HARM, healing by life keeps type 0 but brings no buff, while a skill without damage
        // reports -5 and brings it.
        bool buffed;
    } CASES[] = {
        {BuffType::NO_PHYSICAL, DamageKind::PHYSICAL, -4, false},
        {BuffType::NO_PHYSICAL, DamageKind::MAGICAL, 0, true},
        {BuffType::NO_MAGICAL, DamageKind::MAGICAL, -3, false},
        {BuffType::NO_HARM, DamageKind::HEAL_BY_ATTACK, -1, false},
        {BuffType::NO_HARM, DamageKind::HEAL_BY_LIFE, 0, false},
        {BuffType::NO_HARM, DamageKind::NONE, -5, true},
    };
    // Set once before the loop, since a restart keeps the rows of the tables.
    skill(A).Buff_ID = {{2}};
    for (const auto& [immunity, kind, type, buffed] : CASES) {
        restart();
        buff(1, immunity);
        skill(A).Dam_Type.kind = kind;
        Unit& target = monster(201);
        give(target, 1);
        EXPECT_EQ(strike(monster(101), A, {&target}).hit_type, type);
        EXPECT_EQ(target.buffs.holds(BuffType::ATTRIBUTES), buffed);
    }
}

// The shields are asked in the order they were given. Buff 1 is passed over by physical hits, so
// buff 2 takes them until it is used up, and then buff 3. The last field of the Hit tells which
// kind took part: 1 for any damage, 2 for physical, 3 for magical.
TEST_F(Hits, OnlyTheFirstShieldThatFitsTakesPart) {
    buff(1, BuffType::ATTRIBUTES, {{BuffEffect::MAGICAL_SHIELD, {0, -100}}});
    buff(2, BuffType::ATTRIBUTES, {{BuffEffect::SHIELD, {60, 1000}}});
    buff(3, BuffType::ATTRIBUTES, {{BuffEffect::PHYSICAL_SHIELD, {500}}});
    Unit &hitter = monster(101), &target = monster(201, {COMBO});
    for (const int shield : {1, 2, 3}) give(target, shield);

    EXPECT_EQ(strike(hitter, A, {&target}), (act::Hit{0, 0, A, 101, 1000, 1}));
    // A hit that was absorbed completely gives its target no SP, even though it has a combo.
    EXPECT_EQ(target.SP().cur, 0);
    // Buff 2 holds 160: 100 went with the first hit, and the 60 left stop part of this one. The
    // other 40 get through, although buff 3 could still take them.
    EXPECT_EQ(strike(hitter, A, {&target}), (act::Hit{40, 0, A, 101, 960, 1}));
    EXPECT_THAT(recorded<act::RemoveBuff>(201), ElementsAre(act::RemoveBuff{2}));
    EXPECT_EQ(strike(hitter, A, {&target}).shield, 2);
    skill(A).Dam_Type = {DamageKind::MAGICAL, 30, 100};
    // Of the 130 magical damage the shield takes 100. The life was still 960, as buff 3 had
    // stopped the hit before.
    EXPECT_EQ(strike(hitter, A, {&target}), (act::Hit{30, 0, A, 101, 930, 3}));
}

TEST_F(Hits, BuffsThatChangeAHit) {
    buff(1, BuffType::ATTRIBUTES, {{BuffEffect::DAMAGE_TAKEN, {50}}}).Sub_Type.limit = 3;
    buff(2, BuffType::STRONG_ATTACKS);
    buff(3, BuffType::LIFE_STEAL, {{1, {5, 100}}});
    Unit &hitter = monster(101), &target = monster(201);
    give(target, 1);
    give(target, 1);
    // Given twice, the buff still adds 50% and not 100%, even though its limit is 3.
    EXPECT_EQ(strike(hitter, A, {&target}).value, 150) << "it doesn't stack";
    EXPECT_EQ(strike(target, A, {&hitter}).value, 100) << "nor is it a bonus to attacks";

    give(hitter, 2);
    give(hitter, 3);
    // A normal attack is raised by half after the 50% for damage taken: 150 becomes 225. Life
    // steal returns 5 + a tenth of 225 = 27.5, cut to 27. The same buff leaves skill A at 150.
    EXPECT_EQ(strike(hitter, NORMAL, {&target}).value, 225);
    EXPECT_EQ(hitter.HP(), 900 + 27);
    EXPECT_EQ(strike(hitter, A, {&target}).value, 150);
}

TEST_F(Hits, AKillCountsOnceAndWithoutOverkill) {
    Unit &hitter = monster(101, {COMBO}), &target = monster(201);
    target.setHP(200);
    EXPECT_EQ(hurt(hitter, target, 300).cur_hp, 0);
    // Whoever had already fallen reports -1, which tells this hit from the one that killed.
    EXPECT_EQ(hurt(hitter, target, 300).cur_hp, -1);
    // Healing the fallen changes none of the figures below.
    hurt(hitter, target, -50);

    EXPECT_THAT(damageTo(201), ElementsAre(300, 300));
    EXPECT_EQ(hitter.SP().cur, 300);
    EXPECT_EQ(screen.sp[1], 300);
    // The side's total counts the life really lost, 200, while hit_value in the preview adds up
    // both hits in full.
    EXPECT_EQ(fight->get_total_hit(1), 200);
    EXPECT_EQ(fight->get_total_hit(2), 0);
    EXPECT_EQ(fight->get_rcd().preview[0].hit_value, 600);
}

// Losing 100 of 1000 life gives a mage 100 SP, a warrior 70 and a minister 80, which the factor
// 0.5 halves to 40. A factor of 0 counts as none given and leaves the gain whole.
TEST_F(Hits, SpFromDamageGoesByJobFactorAndBlock) {
    buff(1, BuffType::NO_SP_GAIN);
    Unit& hitter = monster(101);
    auto gain = [&, guid = 200](Job job, double factor, bool blocked) mutable {
        nextMonster.Job_Type = job;
        Unit& target = monster(++guid, {COMBO}, {{Attrib::MONSTER_SP_GAIN, factor}});
        if (blocked) give(target, 1);
        hurt(hitter, target, 100);
        return target.SP().cur;
    };
    EXPECT_DOUBLE_EQ(gain(Job::MAGE, 0, false), 100);
    EXPECT_DOUBLE_EQ(gain(Job::WARRIOR, 0, false), 70);
    EXPECT_DOUBLE_EQ(gain(Job::MINISTER, 0.5, false), 40);
    EXPECT_DOUBLE_EQ(gain(Job::MAGE, 0, true), 0);

    hurt(hitter, hitter, 100);
    EXPECT_THAT(recorded<act::SpUpdate>(101), IsEmpty()) << "it has no combo";
}

}  // namespace
}  // namespace game::combat
