/*
 * Drives single fighters and the list of all fighters on a bare battlefield, without a fight
 * behind them. Each test adds units to the bout, hands them the orders and hits a fight would
 * send, lets frames or seconds pass, and then reads position, action, life and recorded events.
 * The guid places a unit: in these tests those below 200 stand on the own side and face right. Two
 * plain tests cover the arithmetic of life changes and of knocked-away bodies without any field.
 */
#include "FieldFixture.h"
#include "app/components/figures/Character.h"
#include "app/module/battle/fighters/RoleWalk.h"
#include "engine/draw/Progress.h"

using namespace game;
using namespace game::battle;
using combat::HitType;
using combat::Motion;
using engine::Vec2;
using Hit = combat::act::Hit;
using testing::ElementsAre;

namespace {

constexpr int64_t FREEZE = 31100004, PETRIFY = 31100005, STUN = 31100006, SILENCE = 31100007,
                  POISON = 31200002;

class RoleView : public OnTheField {};

}  // namespace

TEST_F(RoleView, StartsInItsSlotOrOffTheScreen) {
    // Set before the units are added, since their starting places depend on it. For entrance 1,
    // unit 102 starts one round and half a screen of 1136 left of its slot: 386 - 568 - 800 =
    // -982.
    bout.field.ROUND_SIZE = 800;
    const struct {
        int guid, entrance;
        Vec2 place;
    } CASES[] = {{101, 0, {438, 249}},  {110, 0, {-27, 249}},  {102, 1, {386 - 568 - 800, 317}},
                 {103, 3, {-225, 181}}, {201, 0, {1498, 249}}, {302, 2, {750 + 1600 + 568, 317}}};
    for (const auto& [guid, entrance, place] : CASES) {
        auto data = unit(guid);
        data.entrance = entrance;
        const BattleBaseRole& role = bout.add(data);
        EXPECT_EQ(role.position(), place) << guid;
        EXPECT_EQ(role.flip(), guid < 200 ? Facing::RIGHT : Facing::LEFT);
    }
}

TEST_F(RoleView, FollowsTheFightOverAFieldThatHasScrolled) {
    BattleBaseRole& role = add(101);
    // From here on places of the fight are shifted by the scrolled distance and a further 88: 100
    // + 1200 + 88 = 1388, and 700 + 1288 = 1988 for the flash.
    bout.scrollTo(1200);
    role.doMove(100, 317, true);
    EXPECT_EQ(role.position(), (Vec2{1388, 317}));
    EXPECT_EQ(role.action(), "move");
    role.doFlash({.flip = Facing::RIGHT, .x = 700, .y = 181});
    EXPECT_EQ(role.position(), (Vec2{1988, 181}));
    // The flash was given RIGHT, yet the unit ends up facing LEFT.
    EXPECT_EQ(role.flip(), Facing::LEFT);

    Battlefield catRun(*bout.root, BattleType::CAT_RUN);
    catRun.ROUND_SIZE = 800;
    // A value that must not count: this mode goes by the round's size, so 100 + 800 + 88 = 988.
    catRun.layerManager.topLayerOffset = 950;
    EXPECT_EQ(catRun.toStage({100, 249}), (Vec2{988, 249}));
}

TEST_F(RoleView, AnAttackKeepsThePaceOfItsUnitAndOnlyItsTailGivesWayToAFlinch) {
    auto data = unit(101);
    // So short an interval between attacks doubles the speed of the animation. The interval of 3
    // further down leaves it at 1: attacks are hurried but never slowed.
    data.Att_SP = 0.835;
    BattleBaseRole& quick = bout.add(data);
    quick.doSkill({.skill_id = BLOW, .action = Motion::ATTACK});
    EXPECT_DOUBLE_EQ(quick.timeScale(), 2);
    // During the blow itself a hit doesn't interrupt. Once the action has become attack_idle, the
    // same kind of hit makes the unit flinch.
    quick.doInjured(Hit{.value = 1, .cur_hp = 999});
    EXPECT_EQ(quick.action(), "attack");
    ASSERT_TRUE(until([&] { return quick.action() == "attack_idle"; }, 30));
    quick.doInjured(Hit{.value = 1, .cur_hp = 998});
    EXPECT_EQ(quick.action(), "underattack");
    wait(0.6s);
    EXPECT_EQ(quick.action(), "idle");

    data.Att_SP = 3;
    BattleBaseRole& slow = bout.add(data);
    slow.doSkill({.skill_id = BLOW, .action = Motion::ATTACK});
    EXPECT_EQ(slow.timeScale(), 1);
    // The expectation is set before the call that logs. A skill without data must end in this
    // message and not in a crash.
    expectLogged("can not find hero skillData:7");
    slow.doSkill({.skill_id = 7, .action = Motion::SKILL1});
}

TEST_F(RoleView, APausedUnitKeepsItsPoseItsWayAndItsMissiles) {
    BattleBaseRole& role = add(101);
    // Puts the target far away, so that the missile is still in flight when the unit is paused.
    add(201).updatePos(5000);
    role.move({1000, 249}, true);
    role.doFly({.tag = 201, .skill_id = ARROW}, {});
    frames(5);
    role.pauseView();
    // Place, animation time and missile in one value, so that a single comparison shows whether
    // any of them went on during the pause.
    const auto state = [&] {
        return std::tuple(role.position(), role.skeleton().trackTime(0),
                          all("skill").at(0)->position());
    };
    const auto before = state();
    frames(10);
    EXPECT_EQ(state(), before);
    role.resumeView();
    wait(1.5s);
    EXPECT_EQ(role.position(), (Vec2{1000, 249}));
    EXPECT_EQ(role.action(), "idle");
}

TEST(HpChanges, AreNeverAppliedAgainstTheirDirection) {
    // The sign of delta gives the direction. An absolute value replaces the sum if it lies that
    // way: 500 - 100 becomes 350 when 350 is told. One that doesn't, such as 600 or an equal 500,
    // yields no change unless forced. With relative, the sum of 400 is used, but a contradicting
    // absolute still blocks it. A told 0 applies even to healing, and nothing falls below 0.
    const struct {
        HpChange change;
        std::optional<double> shown;  // after 500
    } CASES[] = {
        {{.delta = -100}, 400},
        {{.delta = -900}, 0},
        {{.delta = -100, .absolute = 350}, 350},
        {{.delta = -100, .absolute = 350, .relative = true}, 400},
        {{.delta = -100, .absolute = 500}, {}},
        {{.delta = -100, .absolute = 600, .relative = true}, {}},
        {{.delta = -100, .absolute = 600, .force = true}, 600},
        {{.delta = 100, .absolute = 450}, {}},
        {{.delta = 100, .absolute = 0}, 0},
        {{.delta = -100, .absolute = -1}, 0},
    };
    // The pointer difference is the index of the case, which names the failing row.
    for (const auto& each : CASES)
        EXPECT_EQ(each.change.appliedTo(500), each.shown) << &each - CASES;
}

TEST_F(RoleView, ALateHitShowsItsNumberButYieldsToANewerLife) {
    // Makes the arrow's hits take effect late, within the 0.35 seconds waited below, while a blow
    // counts at once.
    changeRow<SkillRow>(ARROW, [](SkillRow& row) { row.Dam_Delay = 3; });
    BattleBaseRole& role = add(101);
    role.skillIndex = 2;
    const auto& told = record(BATTLE_HP_EVENT, [](UnitHp hp) { return hp.percent; });
    // The arrow's 900 is out of date once the blow has set 850, and applying it would raise the
    // life again. So its number appears, rounded up from 99.2 to 100, but the only life told is 85
    // percent of 1000.
    role.doInjured(Hit{.value = 99.2, .skill_id = ARROW, .cur_hp = 900});
    role.doInjured(Hit{.value = 50, .skill_id = BLOW, .cur_hp = 850});
    EXPECT_THAT(numbers(), ElementsAre("50"));
    wait(0.35s);
    EXPECT_THAT(numbers(), ElementsAre("50", "100"));
    EXPECT_THAT(told, ElementsAre(85));
    EXPECT_EQ(role.get<engine::Progress>("hpBar").percent(), 85);
    EXPECT_TRUE(role.get("hpBar").shown());
    wait(2s);
    EXPECT_FALSE(role.get("hpBar").shown());

    role.doInjured(Hit{.value = 800, .skill_id = ARROW, .cur_hp = 50});
    // A negative value heals. The 70 already includes the arrow still on its way, 850 - 800 + 20,
    // so the late hit must not pull the life back to 50.
    role.doInjured(Hit{.value = -20, .skill_id = BLOW, .cur_hp = 70});
    wait(0.4s);
    EXPECT_EQ(role.hp(), 70) << "the healing in between isn't lost";
    // 70 - 900 would be below zero, but the fight says 30 are left, and that number decides.
    role.doInjured(Hit{.value = 900, .skill_id = ARROW, .cur_hp = 30});
    wait(0.4s);
    EXPECT_EQ(role.hp(), 30) << "only the fight says who falls";
}

TEST_F(RoleView, HitsThatDoNothingShowWhy) {
    BattleBaseRole& role = add(201);
    const struct {
        Hit hit;
        const char* mark;
    } CASES[] = {{{.hit_type = HitType::NO_DAMAGE}, nullptr},
                 {{.hit_type = HitType::PLAIN}, nullptr},
                 {{.hit_type = HitType::MISS}, "miss"},
                 {{.hit_type = HitType::IMMUNE_TO_PHYSICAL}, "phy_immune"},
                 {{.shield = 2}, "immune_2"}};
    for (const auto& [hit, mark] : CASES) {
        role.doInjured(hit);
        // A mark is added in front of the unit. If the last child is the unit itself, no mark was
        // made.
        const engine::Node& front = *role.parentLayer()->children().back();
        ASSERT_EQ(&front != &role, mark != nullptr);
        if (mark) EXPECT_THAT(front.children()[0]->describe(), testing::HasSubstr(mark));
        // Lets the mark disappear, or the next case would find it in place of its own.
        wait(1s);
    }
    // A reference that follows the counter, so it is read after the hit without asking again.
    const int& shakes = count(BATTLE_SHAKE_EVENT);
    role.doInjured(Hit{.value = 5, .hit_type = HitType::CRITICAL + 2, .cur_hp = 995});
    EXPECT_EQ(shakes, 1);
}

TEST_F(RoleView, FallsOnceAndFades) {
    BattleBaseRole& role = add(101);
    role.skillIndex = 3;
    const auto& fallen = record(BATTLE_DEAD_EVENT);
    // Frozen and paused: death has to get through both, and it clears the buffs.
    role.addBuff(FREEZE, true);
    role.pauseView();
    role.doInjured(Hit{.value = 2000, .cur_hp = 0});
    // A second deadly hit must not report the fall again. The attack and the cheering below must
    // not get a dead unit to move either.
    role.doInjured(Hit{.value = 10, .cur_hp = -1});
    frames(3);
    EXPECT_EQ(role.action(), "dead");
    EXPECT_EQ(role.buffList().getLen(), 0u);
    role.doSkill({.skill_id = BLOW, .action = Motion::ATTACK});
    role.win();
    EXPECT_EQ(role.action(), "dead");
    wait(1.3s);
    EXPECT_FALSE(role.visible());
    EXPECT_THAT(fallen, ElementsAre(3));
}

TEST_F(RoleView, ARevivalKeepsItStandingOrRaisesItAgain) {
    BattleBaseRole& role = add(201);
    // The revival arrives within the deadly hit, so the unit keeps standing and is never left in
    // the dead state.
    role.doInjured(Hit{.value = 2000, .cur_hp = 0, .relive = 300});
    wait(1s);
    EXPECT_EQ(role.hp(), 300);
    EXPECT_FALSE(role.isDeadState());

    role.doInjured(Hit{.value = 2000, .cur_hp = 0});
    wait(1.1s);
    // Here the unit has already fallen, and a hit with nothing but a revival raises it. The
    // opacity is checked because the fall had faded the figure.
    role.doInjured(Hit{.relive = 200});
    wait(1s);
    EXPECT_EQ(role.hp(), 200);
    EXPECT_EQ(role.action(), "idle");
    EXPECT_TRUE(role.view().shown() && role.view().opacity() == 255);
}

TEST(KnockedAway, ABodyBouncesOffTheScreensEdgeAndLands) {
    // A body flies backwards. Facing left from 800 it reaches the right edge at 1136, crashes once
    // and comes down on the ground line at 249. Facing right it lands in the first step without a
    // crash.
    for (const Facing flip : {Facing::LEFT, Facing::RIGHT}) {
        RoleWalk walk;
        walk.knockAway(flip, {0, 0, 1136, 640}, 249);
        Vec2 place{800, 249};
        int steps = 0, crashes = 0;
        // The limit of 600 steps, ten seconds at 60 a second, keeps a body that never lands from
        // hanging the test.
        for (; walk.isUnderWay() && steps < 600; ++steps) {
            const RoleWalk::Step step = walk.advance(place, 1.0 / 60);
            place = step.position;
            crashes += step.crashed;
        }
        EXPECT_EQ(place.y, 249);
        EXPECT_LT(place.x, 1136);
        EXPECT_EQ(crashes, flip == Facing::LEFT ? 1 : 0);
        EXPECT_EQ(steps == 1, flip == Facing::RIGHT) << "who faces right lands at once";
    }
}

TEST_F(RoleView, ABossHasItsLifeFromTheStartAndShowsItAtTheTop) {
    auto data = unit(201);
    // The boss arrives with 600 of its 1000, so the first life told is 60 percent.
    data.comming_hp = 600;
    data.showBossHpBar = 2;
    BattleBaseRole& boss = bout.add(data);
    EXPECT_EQ(boss.hp(), 600);
    const auto& told = record(BATTLE_BOSSHP_EVENT);
    const engine::NodePtr bar = ex::node(op().to(bout.root));
    // The boss is already on the field when the bar is attached, so checkBoss() has to find it
    // afterwards.
    EXPECT_EQ(bout.roles.checkBoss(*bar), &boss);
    boss.doInjured(Hit{.value = 600, .cur_hp = 0});
    wait(0.3s);
    EXPECT_THAT(told, ElementsAre(60, 0));
    EXPECT_FALSE(bar->visible());
}

TEST_F(RoleView, TheLeadersCastBarLocksTheButtonsUntilItEnds) {
    BattleBaseRole& hero = add(101, WARRIOR);
    const auto& enabled = record(BATTLE_CHANGEBTN_EVENT);
    hero.doSing(0.5);
    // The opponent casts too, and its cast ends first. Neither its start nor its end may touch the
    // player's buttons, so just the hero's own casts are recorded.
    add(201, WARRIOR).doSing(0.2);
    wait(0.4s);
    EXPECT_TRUE(hero.get("singBar").shown());
    wait(0.2s);
    EXPECT_FALSE(hero.find("singBar"));
    hero.doSing(5);
    // Being stunned breaks off the five-second cast, and the buttons must be unlocked at once
    // instead of when it would have ended.
    hero.addBuff(STUN, true);
    EXPECT_THAT(enabled, ElementsAre(false, true, false, true));

    constexpr int64_t DASH = 24010001;
    const auto& goesOn = record(BATTLE_SKILL_EVENT, [](const SkillRequest& skill) {
        return skill.request.kind == combat::ManualRequest::TAP;
    });
    hero.doSkill({.skill_id = BLOW, .action = Motion::ATTACK});
    hero.doSkill({.skill_id = DASH, .action = Motion::SKILL1});
    EXPECT_THAT(goesOn, ElementsAre(true));
}

TEST_F(RoleView, AControlStateLastsAsLongAsAnyOfItsBuffs) {
    BattleBaseRole& role = add(101);
    for (const int64_t buff : {FREEZE, PETRIFY, STUN}) {
        // The same buff ends and returns before a frame has passed. The ending of the first must
        // not release the unit while the second still holds it.
        role.addBuff(buff, true);
        role.removeBuff(buff);
        role.addBuff(buff, true);
        frames(3);
        // One point less than the present life, so the hit is valid. A unit under control takes it
        // without flinching.
        role.doInjured(Hit{.value = 1, .cur_hp = role.hp() - 1});
        EXPECT_TRUE(role.checkAIHode()) << buff;
        EXPECT_EQ(role.action(), "idle");
        role.removeBuff(buff);
        frames(2);
        EXPECT_FALSE(role.checkAIHode());
        EXPECT_EQ(role.skeleton().action(), "idle");
    }
    // The stun is gone before it could show, so nothing of it may come later and cut off the
    // attack.
    role.addBuff(STUN, true);
    role.removeBuff(STUN);
    role.doSkill({.skill_id = BLOW, .action = Motion::ATTACK});
    frames(3);
    EXPECT_EQ(role.action(), "attack");

    const auto& silenced = record(BATTLE_SLIENT_EVENT, [](UnitSilence unit) { return unit.on; });
    role.addBuff(SILENCE, false);
    // Removing all buffs at once must lift the silence just as removing it singly would.
    role.removeAllBuffs();
    frames(2);
    EXPECT_THAT(silenced, ElementsAre(true, false));
    expectLogged("no buffCfg");
    role.addBuff(7, true);
}

TEST_F(RoleView, TheLastBuffWithAColourTintsIt) {
    BattleBaseRole& role = add(101);
    const auto green = [&] { return int(role.skeleton().color().g); };
    // The stun comes last but has no colour, so the 170 is from petrification. Once that is
    // removed, the tint falls back to the 200 of freezing.
    for (const int64_t buff : {FREEZE, PETRIFY, STUN}) role.addBuff(buff, true);
    frames(2);
    EXPECT_EQ(green(), 170);
    role.removeBuff(PETRIFY);
    EXPECT_EQ(green(), 200);
    // Hiding the effects takes the tint away too, though the buffs themselves remain.
    role.showBuffEft(false);
    EXPECT_EQ(green(), 255);
    role.showBuffEft(true);
    role.addBuff(POISON, true);
    role.removeAllBuffs();
    frames(3);
    EXPECT_EQ(role.skeleton().color(), engine::Color{});
    EXPECT_TRUE(all("buff").empty());
}

TEST_F(RoleView, ABuffsEffectsComeOneAfterTheOtherAndWaitWhileItIsHidden) {
    constexpr int64_t RAGE = 31300001;  // only shows as it comes
    changeRow<BuffRow>(POISON, [](BuffRow& row) { row.Show_Eff = {STUN, 7, SILENCE}; });
    BattleBaseRole& role = add(101);
    // Counts within the newest buff's node, so the effects of earlier buffs don't mix in.
    const auto effects = [&] { return all("effect", *all("buff").back()).size(); };
    role.addBuff(POISON, true);
    // The second effect starts between 1.5 and 1.7 seconds, while the first one is still there.
    wait(1.5s);
    EXPECT_EQ(effects(), 1u);
    wait(0.2s);
    EXPECT_EQ(effects(), 2u);

    // Added without being shown. Its single effect hasn't run out after three seconds, since its
    // time starts with the showing. Once played, showing the buff again doesn't repeat it.
    role.addBuff(RAGE, false);
    wait(3s);
    role.showBuffEft(true);
    EXPECT_EQ(effects(), 1u);
    wait(1.2s);
    role.showBuffEft(true);
    EXPECT_EQ(effects(), 0u);
}

TEST_F(RoleView, ThoseWhoWaitForTheirCueStayUnseenUntilThen) {
    auto data = unit(203);
    data.r_type = combat::UnitType::EVENT;
    BattleBaseRole& actor = bout.add(data);
    // A general order to show must not reveal such a unit; it takes the cue with its own number,
    // 13.
    actor.setShow(true);
    EXPECT_FALSE(actor.visible());
    bout.roles.showHideRole(13);
    EXPECT_TRUE(actor.visible());

    data.r_type = combat::UnitType::CAT_RUN;
    data.stance = 14;
    BattleBaseRole& cat = bout.add(data);
    cat.show_flash();
    wait(1.5s);
    EXPECT_TRUE(cat.view().shown());
    // The flash ends at the unit's own zoom, not at a scale of 1.
    EXPECT_DOUBLE_EQ(cat.view().scaleX(), cat.zoom());
    bout.roles.fade_flash(ENEMY_PART);
    wait(1.5s);
    EXPECT_FALSE(cat.view().shown());
}

// ---- The list of all

TEST_F(RoleView, TheComboButtonsGoToTheLeaderFirstAndToNobodyElsesHero) {
    add(101);
    // A loss of the full 1000, so this unit is on the field but dead and gets no button.
    add(102).hpChange({.delta = -1000});
    auto guest = unit(103, THIEF);
    guest.isSelf = false;
    bout.add(guest);
    add(104, WARRIOR);
    add(108);
    add(201);
    std::vector<int> slots;
    for (const RolePtr& role : bout.roles.getComboList()) slots.push_back(role->data().stance);
    // The player's warrior in slot 4 comes before the pet in slot 1. The guest is a hero too but
    // belongs to somebody else, and unit 201 is an opponent.
    EXPECT_THAT(slots, ElementsAre(4, 1));
    EXPECT_EQ(bout.roles.getTargetByID(0), bout.roles.getTargetByID(WARRIOR));
    EXPECT_THAT(bout.roles.getHeroSkillList(), ElementsAre(0, 0, 0, 25010001));
}

TEST_F(RoleView, ThePartyRunsOnToItsFormationOnTheNextScreenWithItsFallen) {
    BattleBaseRole& runner = add(102);
    runner.updatePos(700, 249);
    add(101).hpChange({.delta = -1000});
    add(201);
    // A zone of the own side, which must also be cleared when the enemies are removed. The fallen
    // 101 stays, hence two roles.
    runner.doCreateZone({.skill_id = 24030001});
    bout.roles.removeByCamp(ENEMY_PART);
    frames(2);
    EXPECT_EQ(all("role").size(), 2u);
    EXPECT_TRUE(all("skill").empty());

    // The time covers the whole advance of 114 + 800, although this runner, already at 700, has
    // just 600 to go. It ends at its slot on the next screen: 386 + 114 + 800 = 1300.
    EXPECT_DOUBLE_EQ(bout.roles.move(800, true, MY_PART, 114), (114 + 800) / runSpeed);
    EXPECT_FALSE(bout.roles.checkArriveCamera(800));
    wait(2.4s);
    EXPECT_EQ(runner.position(), (Vec2{1300, 317}));
    EXPECT_TRUE(bout.roles.checkArriveCamera(800));
}
