/*
 * Plays combos on a field without a fight and checks what the views show during and after them.
 * Each test adds units, hands perform a result made with hit, and steps frames until bout.combo is
 * empty, which marks the end. Between those points it looks at the card, the performer's place,
 * the running total, and the life and death of the victims.
 */
#include "FieldFixture.h"
#include "app/components/figures/Character.h"

using namespace game;
using namespace game::battle;
using engine::Vec2;
using testing::ElementsAre;

namespace {

constexpr int64_t PLAIN_COMBO = 25010001, GRAB = 25010003, STUNNED = 31100006;

class ComboScene : public OnTheField {
protected:
    // Builds the result for a victim that starts with 1000 life. A value of 900 leaves cur_hp at
    // 100, and 5000 leaves 0, not a negative number.
    static combat::act::Combo::Entry<combat::act::Hit> hit(int guid, int64_t skill, double value,
                                                           std::optional<double> relive = {}) {
        return {guid,
                {.value = value,
                 .skill_id = skill,
                 .cur_hp = std::max(1000 - value, 0.0),
                 .relive = relive}};
    }
    // Only valid while a combo is playing, since the label belongs to it.
    int64_t total() const { return bout.combo->get<ComboTotal>("damageLabel").hitValue(); }
    bool playToTheEnd() const {
        return until([this] { return !bout.combo; }, 400);
    }
};

}  // namespace

TEST_F(ComboScene, TheCardComesThenTheBlowsThenAllIsAsBefore) {
    // The row splits the damage into three blows. With 100 + 900 damage in all, the total climbs
    // to 300, 600 and 1000, while the near victim loses 270, 270 and 360 and so stands at 730, 460
    // and 100.
    changeRow<SkillRow>(PLAIN_COMBO, [](SkillRow& row) { row.Skill_Value = {30, 30, 40}; });
    bout.scrollTo(800);
    BattleBaseRole &hero = add(104, WARRIOR), &near = add(202), &far = add(205);
    // Makes up for the scroll of 800, so that the units keep their places on the screen.
    for (BattleBaseRole* role : {&hero, &near, &far}) role->setX(role->position().x + 800);
    const Vec2 home = hero.position();
    far.addBuff(STUNNED, false);
    bout.perform(104, {.combo_skill_id = PLAIN_COMBO,
                       .combo_num = 3,
                       .hit_list = {hit(205, PLAIN_COMBO, 100), hit(202, PLAIN_COMBO, 900)}});
    wait(0.6s);
    EXPECT_NEAR(all("card").at(0)->position().x, 230, 0.01);
    EXPECT_NEAR(hero.position().x, 750 - 120, 0.01);
    EXPECT_NEAR(hero.position().y, 317, 0.01);
    // At 0.6 s the card is there and the hero has moved, but its animation hasn't begun; by 0.8 s
    // the performance has been reported once.
    EXPECT_EQ(hero.skeleton().trackTime(0), 0);
    EXPECT_EQ(bout.performances, 0);
    wait(0.2s);
    EXPECT_EQ(bout.performances, 1);
    // A move and a death reach the performer in mid-combo. The checks below still want it idle and
    // at home when all is over.
    hero.doMove(0, 0, true);
    hero.dead();

    std::vector<int64_t> totals{0};
    std::vector<double> lives;
    // Steps one frame per pass and notes the life in the same frame in which the total changes.
    // The total starts from a noted 0, so there is one life fewer than there are totals.
    for (; bout.combo; frames())
        if (total() != totals.back()) {
            totals.push_back(total());
            lives.push_back(near.hp());
        }
    EXPECT_THAT(totals, ElementsAre(0, 300, 600, 1000));
    EXPECT_THAT(lives, ElementsAre(730, 460, 100));
    wait(0.5s);
    EXPECT_EQ(hero.parent(), hero.parentLayer());
    EXPECT_EQ(hero.position(), home);
    EXPECT_EQ(hero.action(), "idle");
    EXPECT_DOUBLE_EQ(hero.view().scaleY(), hero.zoom());
    EXPECT_EQ(all("buff", far).size(), 1u);
    EXPECT_TRUE(all("combo").empty());
}

TEST_F(ComboScene, AnEnemysCardComesFromTheRightAndTheGuideCanHoldTheBlows) {
    BattleBaseRole &boss = add(201, WARRIOR), &victim = add(101);
    // Only 150 away from the boss, so it strikes without leaving its place.
    victim.setX(boss.position().x - 150);
    const Vec2 home = boss.position();
    bout.perform(201, {.combo_skill_id = PLAIN_COMBO, .hit_list = {hit(101, PLAIN_COMBO, 500)}});
    wait(0.5s);
    // The mirror image of the 230 in the test above: 1136 - 230 = 906.
    EXPECT_NEAR(all("card").at(0)->position().x, 1136 - 230, 0.01);
    EXPECT_EQ(boss.position(), home) << "it stands near enough";
    wait(0.3s);
    // Paused 0.8 s in, before a blow has landed, so the victim must keep its full life through the
    // 5 s that follow.
    bout.combo->pauseCombo();
    wait(5s);
    EXPECT_EQ(victim.hp(), 1000);
    bout.combo->resumeCombo();
    ASSERT_TRUE(playToTheEnd());
    EXPECT_EQ(victim.hp(), 500);
}

TEST_F(ComboScene, TheGrabbedOneFallsAndTheOthersAreHitWhenItIsOver) {
    BattleBaseRole &thief = add(101, THIEF), &grabbed = add(201), &other = add(202);
    bout.perform(101,
                 {.combo_skill_id = GRAB, .hit_list = {hit(202, GRAB, 400), hit(201, GRAB, 1000)}});
    // The total already counts both hits, 400 + 1000, although the other victim hasn't lost life
    // yet.
    ASSERT_TRUE(until([&] { return total() == 1400; }));
    // During the grab a role is drawn inside the thief, who is enlarged and near 568, half of
    // 1136. None of this may remain at the end.
    EXPECT_EQ(all("role", thief).size(), 1u);
    EXPECT_GT(thief.scaleX(), 1);
    EXPECT_NEAR(thief.toScreen({}).x, 568, 120);
    EXPECT_EQ(grabbed.hp(), 0);
    // Life reaches 0 during the grab, but the fall itself waits for the end of the combo.
    EXPECT_FALSE(grabbed.isDeadState());
    EXPECT_EQ(other.hp(), 1000);

    ASSERT_TRUE(playToTheEnd());
    EXPECT_TRUE(grabbed.isDeadState());
    // Only the bystander's loss flies up as a number; the grabbed one's 1000 doesn't.
    EXPECT_THAT(numbers(), ElementsAre("400"));
    EXPECT_EQ(other.hp(), 600);
    EXPECT_EQ(thief.scaleX(), 1);
    EXPECT_TRUE(all("role", thief).empty());
}

TEST_F(ComboScene, WhoComesBackToLifeNeverFalls) {
    add(101, THIEF);
    add(102, WARRIOR);
    // The same check for a grab and for a plain combo, with victims 201 and 202.
    for (const auto& [performer, skill] : {std::pair{101, GRAB}, {102, PLAIN_COMBO}}) {
        const int guid = performer + 100;
        const BattleBaseRole& victim = add(guid);
        bout.perform(performer,
                     {.combo_skill_id = skill, .hit_list = {hit(guid, skill, 5000, 250)}});
        // Looked at in every frame, because a fall that is undone later would not show in the
        // final state. The wait below catches a late one.
        for (; bout.combo; frames()) ASSERT_FALSE(victim.isDeadState());
        wait(0.5s);
        EXPECT_EQ(victim.hp(), 250);
        EXPECT_FALSE(victim.isDeadState());
    }
}

TEST_F(ComboScene, TheFightsResultStandsWhenTheAnimationHasTooFewBlows) {
    // Twenty shares of 5 make up the full 100, but the animation has fewer blows, so the shares
    // alone would leave the victim some life. The cur_hp of 0 in the result must win. Guid 209 has
    // no unit on the field and must not hold up the end.
    changeRow<SkillRow>(PLAIN_COMBO, [](SkillRow& row) { row.Skill_Value.assign(20, 5); });
    add(101, WARRIOR);
    const BattleBaseRole& victim = add(201);
    bout.perform(101, {.combo_skill_id = PLAIN_COMBO,
                       .hit_list = {hit(201, PLAIN_COMBO, 1000), hit(209, PLAIN_COMBO, 5)}});
    ASSERT_TRUE(playToTheEnd());
    EXPECT_TRUE(victim.isDeadState());
}

TEST_F(ComboScene, EndsWhenAStreamedFightTakesThePerformerAway) {
    add(201);
    const combat::act::Combo combo{.combo_skill_id = PLAIN_COMBO,
                                   .hit_list = {hit(201, PLAIN_COMBO, 10)}};
    BattleBaseRole& falls = add(107, WARRIOR);
    bout.perform(107, combo);
    // The performer is struck down right after the combo starts; the combo must still end and give
    // it back to its own layer.
    falls.doInjured(combat::act::Hit{.value = 1000});
    ASSERT_TRUE(playToTheEnd());
    EXPECT_EQ(falls.parent(), falls.parentLayer());

    add(101, WARRIOR);
    bout.perform(101, combo);
    wait(1s);
    // This time all the views are taken away one second into the combo, performer and victim
    // alike.
    bout.roles.removeAll();
    ASSERT_TRUE(playToTheEnd());
    EXPECT_TRUE(all("role").empty());
}
