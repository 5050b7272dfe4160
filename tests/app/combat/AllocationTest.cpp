// Steps in which nothing is cast leave the heap alone. Only the address sanitizer can tell.
#include "app/combat/Sparring.h"

// Weak, so that the test still links without the sanitizer: the address is then null and the test
// is skipped.
extern "C" [[gnu::weak]] int __sanitizer_install_malloc_and_free_hooks(
    void (*allocated)(const volatile void*, size_t), void (*freed)(const volatile void*));

namespace game::combat {
namespace {

size_t allocations = 0;

using Steps = Sparring;

TEST_F(Steps, AllocateNothingWhileUnitsWalkWaitAndBuffsRunOut) {
    if (!__sanitizer_install_malloc_and_free_hooks) GTEST_SKIP();
    // Static, because hooks can't be taken out again: a repeated run in the same process must not
    // add a second pair and count twice.
    static const int installed = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, size_t) { ++allocations; }, [](const volatile void*) {});
    ASSERT_TRUE(installed);

    fight = std::make_unique<Simulation>(FightContext{tables, Dice(1)}, Mode::STAGE);
    fight->set_auto_fight(true);
    skill(A).Skill_Cost = {.cooldown = 99, .wait = 99};
    skill(NORMAL).Script_Type = SkillScript::PROJECTILE;
    buff(1, BuffType::POISON, {{BuffEffect::DAMAGE, {5}}}).Time_Eff = {Lifetime::TICKS, 3};
    buff(2, BuffType::STUN).Time_Eff.amount = 1;
    hero(101, {NORMAL, A, COMBO});
    for (const int guid : {102, 201, 202})
        for (const int id : {1, 2})
            give(fight->unit(guid) ? *fight->unit(guid)
                                   : monster(guid, {COMBO}, {{Attrib::ATTRANGE, 10}}),
                 id);
    run(0.62);  // until the hero's arrow is on its way

    const size_t before = allocations;
    // Shows that the hook counts at all; otherwise two zeros would pass as equal.
    ASSERT_GT(before, 0u);
    run(2.8);
    EXPECT_EQ(allocations, before);
    // Poison takes at most 3 × 5 = 15, so a fall below 900 proves that the arrow landed within the
    // measured time.
    EXPECT_LT(fight->unit(201)->HP(), 900);
}

}  // namespace
}  // namespace game::combat
