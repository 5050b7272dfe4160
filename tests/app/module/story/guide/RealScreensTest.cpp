/*
 * Runs scripted guides on the real town and battle screens. A test enters a role, registers its
 * script as JSON, begins the guide and waits for guideAsks before it acts on the hand. Town guides
 * start through beginGuide, battle guides through ixo.trigger once the fight is running. Scripts
 * are registered before their guide begins, while the order of visit and beginGuide varies, since
 * several tests are about a guide that has to wait for the screen.
 */
#include "app/Guided.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/battle/Fights.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/town/main/InTown.h"
#include "app/module/town/main/menu/MenuUIController.h"

namespace game::triggers {
namespace {

using namespace GUIDE_ID;

class GuideInTown : public Guided<InTown<>> {};

TEST_F(GuideInTown, PointsAtTheGoArrow) {
    enterAt(9);
    visit();
    guideScripts(scriptOf(BACK_TO_FIRST_FIGHT,
                          R"({"init": {"ui": 4, "btn": "go_btn", "status": 2, "talk": 200302}})"));
    beginGuide(BACK_TO_FIRST_FIGHT);
    ASSERT_TRUE(until(guideAsks));
    picture("guide.go");
    // While the guide asks, a tap elsewhere on the screen must not reach the town, so the leader
    // stays where it is. Only the tap that follows the hand sets it walking and ends the guide.
    tapAt({300, 200});
    EXPECT_FALSE(leader().moving());
    followHand();
    EXPECT_TRUE(leader().moving());
    EXPECT_TRUE(isGuideOver(BACK_TO_FIRST_FIGHT));
}

TEST_F(GuideInTown, UnfoldsTheMenuWhichFoldsAgainAfterTheChoice) {
    using Menu = town::MenuUIController;
    enterAt(30);
    visit();
    auto& menu = dynamic_cast<Menu&>(*scene().menu());
    wait(3s);
    menu.onMenuHandClick();
    // The state reads CLOSED right after the click although the folding still goes on. The guide
    // therefore begins with a menu that is closed by its state and still moving, and has to open
    // it again before it can point at a button inside.
    ASSERT_EQ(menu.nav_state(), Menu::NavState::CLOSED);
    guideScripts(
        scriptOf(LEADER_QUALITY,
                 R"({"init": {"ui": 4, "btn": "character", "main": true, "talk": 200302}})"));
    beginGuide(LEADER_QUALITY);  // while it is still folding
    ASSERT_TRUE(until(guideAsks));
    picture("guide.menu");
    EXPECT_EQ(menu.nav_state(), Menu::NavState::OPENED);
    // The script has a single init step, hence one hand to follow. The choice must also leave the
    // menu folded again, which the last check reads from nav_state.
    EXPECT_EQ(followGuide(LEADER_QUALITY), 1);
    EXPECT_TRUE(shows(character::CHARACTER));
    EXPECT_EQ(menu.nav_state(), Menu::NavState::CLOSED);
}

TEST_F(GuideInTown, AWeakHandGoesAndComesWithTheMenu) {
    enterAt(30);
    visit();
    guideScripts(
        scriptOf(MAKE_ANOTHER_PET, R"({"init": {"ui": 4, "btn": "pet", "main": true}})", true));
    beginGuide(MAKE_ANOTHER_PET);
    ASSERT_TRUE(until(guideAsks));
    // This tap reaches the menu although the guide is asking, unlike the tap beside the hand in
    // the go arrow test. Folding hides the hand and unfolding brings it back, and neither may
    // count as finishing, so finish.guide is never requested.
    tap("menuHand");
    wait(3s);
    EXPECT_FALSE(guideAsks());
    tap("menuHand");
    EXPECT_TRUE(until(guideAsks));
    EXPECT_EQ(timesAsked("finish.guide"), 0);
}

TEST_F(GuideInTown, WaitsUntilAPlayerWhoComesBackIsWelcomed) {
    enterAt(30);
    guideScripts(
        scriptOf(LEADER_QUALITY,
                 R"({"init": {"ui": 4, "btn": "character", "main": true, "talk": 200302}})"));
    beginGuide(LEADER_QUALITY);
    // The guide is already begun when the role enters again. The flag is cleared after that and
    // before visit, so the town greets the player with slides first; four taps on meButton dismiss
    // them, and only then can the hand be followed.
    enterAgain();
    ixo.user->leader.activityShowed = false;
    visit();
    wait(1s);
    for (int slides = 0; slides < 4; ++slides) tap("meButton");
    EXPECT_EQ(followGuide(LEADER_QUALITY), 1);
    EXPECT_TRUE(shows(character::CHARACTER));
}

TEST_F(GuideInTown, WaitsForAMenuThatAStoryHides) {
    enterAt(30);
    visit();
    guideScripts(
        scriptOf(LEADER_QUALITY, R"({"init": {"ui": 4, "btn": "character", "main": true}})"));
    // The movie starts before the guide, so there is no menu to point at. The guide must neither
    // ask nor get lost during these five seconds: once the movie ends it asks without being begun
    // a second time.
    story().setMovie(true);
    beginGuide(LEADER_QUALITY);
    wait(5s);
    EXPECT_FALSE(guideAsks());
    story().setMovie(false);
    EXPECT_EQ(followGuide(LEADER_QUALITY), 1);
}

TEST_F(GuideInTown, AStoryGoesBeforeAGuideToTheMenu) {
    enter();
    guideScripts(scriptOf(FIRST_EGG, R"({"init": {"ui": 4, "btn": "summon", "main": true}})"));
    beginGuide(FIRST_EGG);
    // Nobody follows the hand here. Visiting the town is enough to end the guide that was begun
    // before it, and ixo.guide must not keep it as the current one.
    visit();
    EXPECT_TRUE(until([] { return isGuideOver(FIRST_EGG); }));
    EXPECT_FALSE(ixo.guide->current());
}

class GuideInBattle : public Guided<battle::Fights<Play>> {
protected:
    // Takes the steps as JSON objects separated by commas, without the outer brackets, and appends
    // a local clear step. At least one step is needed, as the appended part starts with a comma.
    // The guide is activated last, when the battle it refers to exists.
    void fightWith(const std::string& steps) {
        enterWithTeam();
        setRole("auto", "false");
        guideScripts(R"({"ID": 601, "Step": 601, "Steps": [)" + steps +
                     R"(, {"clear": {"islocal": true}}]})");
        fight(BattleType::PVE, {.stage = battle::EASY_STAGE});
        ixo.trigger->activateGuide(601);
    }
};

TEST_F(GuideInBattle, HoldsTheFightUntilItsSkillIsTapped) {
    fightWith(R"({"init": {"ui": 108, "btn": "skill_1", "battle": 50020003, "status": 601,
                           "talk": 200302}})");
    ASSERT_TRUE(until(guideAsks));
    picture("guide.battle");
    // The pause comes with the hand and goes as soon as it is followed. The script has no submit
    // and its clear is local, so the server hears nothing of it.
    EXPECT_TRUE(scene().battle_paused());
    EXPECT_EQ(followGuide(601), 1);
    EXPECT_FALSE(scene().battle_paused());
    EXPECT_EQ(timesAsked("finish.guide"), 0);
}

TEST_F(GuideInBattle, ATalkHoldsTheComboUntilItIsTappedAway) {
    fightWith(R"({"talk": {"ui": 108, "talk": 200302, "status": 611, "combo": true}})");
    bool over = false;
    scene().core_fight().set_sp();
    // The callback is the sign that the combo has run to its end. Six seconds without it show that
    // the talk holds the combo, not merely that the combo is slow.
    scene().startCombo(scene().battle_pos(0)->stance, [&] { over = true; });
    ASSERT_TRUE(until(guideAsks));
    wait(6s);
    EXPECT_FALSE(over);
    followHand();
    EXPECT_TRUE(until([&] { return over; }));
}

TEST_F(GuideInBattle, ATalkAboutTheSecondComboHoldsItThoughTheFirstPassedWithoutOne) {
    fightWith(R"({"init": {"ui": 108, "btn": "combo_1", "status": 610, "talk": 200302}},
                 {"talk": {"ui": 108, "talk": 200302, "status": 611, "combo": true}})");
    scene().core_fight().set_sp();
    scene().startCombo(scene().battle_pos(0)->stance, [] {});
    ASSERT_TRUE(until(guideAsks));
    // Following the hand taps combo_1 and so starts the second combo, which is why set_sp has to
    // come before it. The first combo ran while the script was still at its init step and met no
    // talk.
    scene().core_fight().set_sp();
    followHand();
    ASSERT_TRUE(until(guideAsks));
    wait(6s);
    EXPECT_TRUE(guideAsks());
    EXPECT_TRUE(scene().battle_paused());
    followHand();
    EXPECT_TRUE(until([] { return !scene().battle_paused(); }));
}

TEST_F(GuideInBattle, ADroppedGuideLetsTheFightGoOn) {
    fightWith(R"({"init": {"ui": 108, "btn": "skill_1"}})");
    ASSERT_TRUE(until(guideAsks));
    ixo.trigger->clearCurrentGuide();
    // Checked with no wait in between: dropping the guide must release the pause and remove its
    // layer at once, as no tap will come to do so.
    EXPECT_FALSE(scene().battle_paused() || shows("GuideLightLayer"));
}

TEST_F(GuideInBattle, OneForAnotherStageLocksNothingAndEndsWithTheBattle) {
    // The first battle test names 50020003 and is held on the same stage; 50010001 does not match,
    // so the guide must not become current or lock the screen.
    fightWith(R"({"init": {"ui": 108, "btn": "skill_1", "battle": 50010001}})");
    wait(1s);
    EXPECT_EQ(ixo.layers->uiLocks(), 0);
    EXPECT_FALSE(ixo.guide->current());
    TriggerEngine::running().battle.exitBattle();
    frames(2);
    // 8601001 is the event of the first step of guide 601. It must be gone after the battle, or
    // the guide would linger in the engine.
    EXPECT_FALSE(TriggerEngine::running().getEvent(8601001));
}

}  // namespace
}  // namespace game::triggers
