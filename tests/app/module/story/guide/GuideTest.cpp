/*
 * Runs scripted guides over two plain pages, First and Second, which take the places of pages 151
 * and 152 and write down what reaches them. A test puts in its script with teach, opens a page and
 * then follows the hand, taps elsewhere or holds something back. What counts afterwards is which
 * taps came through, what was reported to the server, and whether the lock on the screens was
 * given back. The later tests hold back a page, a button, a status or a reply, and the player must
 * get the screens back each time.
 */
#include "app/Guided.h"
#include "app/extension/Ex.h"
#include "app/extension/mvc/GuideCalls.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/model/heroes/LeaderData.h"
#include "engine/ui/Button.h"

namespace game::triggers {
namespace {

using testing::ElementsAre;

/// A page with the buttons "left" and "right", and "next", which opens the second such page.
class Classroom : public Controller, public GuideCalls {
public:
    // Names of tapped buttons and calls of guideCall, in the order they came. A page that is
    // opened anew begins with an empty list.
    std::vector<std::string> done;
    // Makes the page unready for a guide while it stays open.
    bool busy = false;

    bool guideReady() const override { return Controller::guideReady() && !busy; }
    GuideButton getGuideButton(std::string_view name) override {
        return {&view(), view().find(name)};
    }
    void guideCall(std::string_view func, std::span<const int64_t> args) override {
        // Function and first argument in one word: "egg" with [1] becomes "egg1". A script must
        // give at least one argument, since args[0] is read unchecked.
        done.push_back(std::string(func) + std::to_string(args[0]));
    }

private:
    void viewDidLoad() override {
        // With a size of 200 by 100 from the left bottom corner, "left" covers x 200 to 400,
        // "next" 500 to 700 and "right" 900 to 1100, all at y 250 to 350. The tests tap at fixed
        // points that depend on these numbers.
        for (const auto& [name, x] : {std::pair{"left", 200}, {"right", 900}, {"next", 500}}) {
            const auto button = ex::opacitybutton(200, 100);
            ex::set(*button, op().name(name).anchor(LEFT_BOTTOM).pos(x, 250).to(view().content()));
            view().click(name, [this, word = name] { done.emplace_back(word); });
        }
        // Comes on top of the click above, so a tap on "next" is written down and opens Second.
        view().clicks().addClick(view().get("next"),
                                 [] { ixo.game->openUI(ScreenName("Second")); });
    }
};

class Guide : public Guided<> {
protected:
    static constexpr int64_t GUIDE = GUIDE_ID::FIRST_EGG, WEAK_GUIDE = GUIDE_ID::CAT_GATES;

    Guide() { enter(); }

    /// Pages 151 and 152 are classrooms.
    void teach(const std::string& steps, int64_t guide = GUIDE) {
        // The guide's id decides its strength: WEAK_GUIDE gets a weak script, any other a strong
        // one.
        guideScripts(scriptOf(guide, steps, guide == WEAK_GUIDE));
        beginGuide(guide);
    }
    static Classroom& first() { return node<Classroom>("First"); }
    static int locks() { return ixo.layers->uiLocks(); }
    // Both must hold: no lock is left and the light is gone.
    static bool isFree() { return locks() == 0 && !shows("GuideLightLayer"); }
    static bool pointsAt(const char* button) {
        // Waits for the hand first, because there is no light to measure before the guide asks.
        return until(guideAsks) && light().rect() == story::getUIGuideRect(node(button));
    }

    // Members are initialised before the constructor's body runs, so both pages are already
    // replaced when Guide() enters the game.
    const Screens::Substitute firstRow{{.name = "First",
                                        .path = "app.module.character.CharacterUIController",
                                        .make = screen<Classroom>}};
    const Screens::Substitute secondRow{
        {.name = "Second", .path = "app.module.pet.PetMainController", .make = screen<Classroom>}};
};

TEST_F(Guide, LeadsFromPageToPageAndReportsItsSavePoints) {
    teach(R"({"init": {"ui": 151, "btn": "left", "tag": 10010050}},
             {"func": {"ui": 151, "func": "egg", "args": [1]}},
             {"next": {"ui": 151, "btn": "next", "submit": true}},
             {"talk": {"ui": 152, "talk": 200302}},
             {"image": {"ui": 152, "image": "View/EventUI/talk_next.png"}})");
    EXPECT_EQ(ixo.game->takeGuideTag(), "10010050");
    // A guide whose page isn't open yet locks nothing.
    EXPECT_TRUE(isFree());
    open("First");
    // Five steps but four taps, as the func step calls the page without a hand.
    EXPECT_EQ(followGuide(GUIDE), 4);
    EXPECT_THAT(first().done, ElementsAre("left", "egg1", "next"));
    EXPECT_THAT(node<Classroom>("Second").done, testing::IsEmpty());
    const auto reports = asked<pb::GuideFinishReq>("finish.guide");
    // The save point is the third step, hence the 3 at the end. The report of the guide's end
    // carries no step.
    EXPECT_EQ(reports.at(0).guide_step(), 8001003);
    EXPECT_FALSE(reports.at(1).has_guide_step());
    EXPECT_TRUE(isFree());
    EXPECT_TRUE(server::isGuideOver(role(), GUIDE));
}

TEST_F(Guide, AStrongStepLetsOnlyTheTargetThrough) {
    teach(
        R"({"init": {"ui": 151, "btn": "left"}}, {"next": {"ui": 151, "btn": "right", "delay": 3}})");
    open("First");
    ASSERT_TRUE(pointsAt("left"));
    // The light is smaller than the button by a twentieth on each side: 10 of 200 across and 5 of
    // 100 in height.
    EXPECT_EQ(light().rect(), (engine::Rect{210, 255, 180, 90}));
    tapAt({1000, 300});
    // This point is on the button, which begins at 200, but outside the light, which begins at
    // 210.
    tapAt({204, 300});
    EXPECT_TRUE(says("Please follow the light."));
    followHand();
    // The guide has moved on to "right", so its former target is shut as well.
    tapAt({300, 300});
    EXPECT_THAT(first().done, ElementsAre("left"));
    EXPECT_TRUE(pointsAt("right"));
}

TEST_F(Guide, TheBackKeyIsRefusedFromStepToStepButNotWhileTheGuideWaits) {
    teach(R"({"init": {"ui": 151, "btn": "next"}},
             {"next": {"ui": 152, "btn": "left", "submit": true}},
             {"next": {"ui": 152, "btn": "right", "status": 53}})");
    // The guide waits for page 151, so it has no say over this one.
    open("Second");
    back();
    EXPECT_FALSE(shows("Second"));

    engine::TimerSet keys;
    // Presses the back key in every frame from here to the end of the test, so a single frame
    // without protection between two steps would close a page.
    keys.perFrame([] { ixo.game->popTop(); });
    open("First");
    followHand();
    followHand();
    wait(1s);
    EXPECT_TRUE(shows("First") && shows("Second"));
    EXPECT_FALSE(ixo.game->popTop()) << "so that a publisher offers the way out";
    // The third step waits for a status. Once that wait gives up, the next press closes the page.
    EXPECT_TRUE(until([] { return !shows("Second"); })) << "the status never comes";
}

TEST_F(Guide, UnderAnotherScreenAWeakStepLeavesTheBackKeyToThePlayer) {
    teach(R"({"init": {"ui": 151, "btn": "left"}})", WEAK_GUIDE);
    open("First");
    ASSERT_TRUE(pointsAt("left"));
    EXPECT_FALSE(ixo.game->popTop());
    // The step's own page is covered now, and the back key takes away just the cover.
    open("Second");
    back();
    EXPECT_FALSE(shows("Second"));
    EXPECT_TRUE(shows("First"));
}

TEST_F(Guide, TheBackKeyClosesAWindowBelowWhichAStepHasBegun) {
    const Screens::Substitute map{{.name = "Map",
                                   .path = "app.module.pve.PveController",
                                   .kind = ScreenKind::SCENE,
                                   .make = screen<Classroom>}};
    const Screens::Substitute window{
        {.name = "Window", .path = "test.Window", .make = screen<Classroom>}};
    ixo.game->openScene(ScreenName("Map"));
    open("Window");
    teach(R"({"init": {"ui": 107, "btn": "left"}})");
    // The step belongs to the scene and asks even with the window lying over it.
    ASSERT_TRUE(until(guideAsks));
    back();
    EXPECT_FALSE(shows("Window"));
    EXPECT_TRUE(shows("Map"));
    EXPECT_TRUE(guideAsks());
}

TEST_F(Guide, AWeakStepLetsEverythingThroughAndWaitsForItsPageAgain) {
    teach(
        R"({"init": {"ui": 151, "btn": "left"}}, {"next": {"ui": 151, "btn": "left", "nothing": true}})",
        WEAK_GUIDE);
    open("First");
    ASSERT_TRUE(pointsAt("left"));
    tap("right");
    // The guide loses its page and must wait for it without a lock.
    first().popSelf();
    wait(1s);
    EXPECT_TRUE(isFree());
    open("First");
    followHand();
    ASSERT_TRUE(pointsAt("left"));
    // The second step has "nothing" set: this tap on another button ends it, though the hand
    // points at "left".
    tap("right");
    EXPECT_THAT(first().done, ElementsAre("left", "right"));
    EXPECT_TRUE(until([] { return isGuideOver(WEAK_GUIDE) && isFree(); }));
}

TEST_F(Guide, WaitsForTheCallbackAndTheStatusOfItsPage) {
    teach(R"({"init": {"ui": 151, "btn": "left", "cb": true}},
             {"next": {"ui": 151, "btn": "right", "status": 53}})");
    open("First");
    followHand();
    // The tap alone doesn't finish a step with "cb". The hand stays until the page calls back.
    ASSERT_TRUE(pointsAt("left"));
    first().guide().callGuideCallback();
    // No step has touched "right" yet, so "left" must have got its former setting back.
    EXPECT_EQ(node("left").swallow(), node("right").swallow());
    wait(1s);
    EXPECT_EQ(locks(), 1);
    first().guide().setGuideStatus(GuideStatus::ROLE_SKILL_UP);
    EXPECT_TRUE(pointsAt("right"));
    // The step has used the status up, so it can't set off another one.
    EXPECT_FALSE(first().guide().getGuideStatus(GuideStatus::ROLE_SKILL_UP));
}

TEST_F(Guide, StepsThatThePlayerHasTakenAreSkippedAndStillReported) {
    // The first step is skipped because page 151, the second of its alternatives, is open, and the
    // next because status 300 is set. The third needs that same status, so skipping must not use
    // it up. Its own way out, 311, isn't set, and it asks.
    open("First").guide().setGuideStatus(GuideStatus::PVE_LEVEL_READY);
    teach(R"({"init": {"ui": 4, "btn": "pve", "submit": true, "auto": [{"ui": 152}, {"ui": 151}]}},
             {"next": {"ui": 151, "btn": "next", "auto": [{"ui": 151, "status": 300}]}},
             {"next": {"ui": 151, "btn": "left", "status": 300, "auto": [{"ui": 151, "status": 311}]}})");
    EXPECT_TRUE(pointsAt("left"));
    // The skipped first step was a save point and is reported all the same.
    EXPECT_EQ(lastAsked<pb::GuideFinishReq>("finish.guide").guide_step(), 8001001);
}

constexpr const char* NEEDS_A_HAT =
    R"({"init": {"ui": 151, "btn": "left", "status": 53, "conditions": {"equip_head": 171200002}}})";

TEST_F(Guide, AStrongStepWaitsForItsEquipmentAndKeepsItsStatus) {
    teach(NEEDS_A_HAT);
    open("First").guide().setGuideStatus(GuideStatus::ROLE_SKILL_UP);
    // The status is there but the equipment isn't, so the guide lets go of the screens without
    // ending.
    EXPECT_TRUE(until(isFree));
    give(171200002);
    // The status set before the wait still counts.
    EXPECT_TRUE(pointsAt("left"));
}

TEST_F(Guide, AWeakGuideEndsWithoutItsEquipment) {
    teach(NEEDS_A_HAT, WEAK_GUIDE);
    open("First").guide().setGuideStatus(GuideStatus::ROLE_SKILL_UP);
    EXPECT_EQ(followGuide(WEAK_GUIDE), 0);
    EXPECT_TRUE(until(isFree));
}

TEST_F(Guide, TheScreensStayLockedForTheNextGuide) {
    guideScripts(
        scriptOf(GUIDE_ID::WEAPON, R"({"init": {"ui": 151, "btn": "left"}})") + "," +
        scriptOf(GUIDE_ID::WEAPON_LEVELS, R"({"init": {"ui": 151, "btn": "right", "delay": 2}})"));
    // The slot is empty when the first guide begins and is filled before the second one gets its
    // turn.
    ixo.user->leader.equip_list[Seat::WEAPON].reset();
    beginGuide(GUIDE_ID::WEAPON);
    open("First");
    ixo.user->leader.equip_list[Seat::WEAPON].emplace().guid = 1;
    followGuide(GUIDE_ID::WEAPON);
    wait(1s);
    // The second guide's delay is still running, and the lock bridges the gap.
    EXPECT_GT(locks(), 0);
    EXPECT_TRUE(pointsAt("right"));
    followGuide(GUIDE_ID::WEAPON_LEVELS);
    EXPECT_GT(locks(), 0);
    EXPECT_TRUE(until(isFree));  // though the third never comes
}

TEST_F(Guide, ANewGuideGoesFirstAndTheOldOneComesBack) {
    guideScripts(scriptOf(GUIDE, R"({"init": {"ui": 151, "btn": "left"}})") + "," +
                 scriptOf(GUIDE + 2, R"({"init": {"ui": 151, "btn": "right"}})"));
    open("First");
    beginGuide(GUIDE);
    ASSERT_TRUE(pointsAt("left"));
    beginGuide(GUIDE + 2);
    // Follows the newer guide on the way, which is why "right" comes before "left".
    followGuide(GUIDE);
    EXPECT_THAT(first().done, ElementsAre("right", "left"));
}

TEST_F(Guide, ARoleThatQuitsBeginsAgainUnlessOnlyClosingIsLeft) {
    teach(
        R"({"init": {"ui": 151, "btn": "left"}}, {"next": {"ui": 151, "btn": "right", "submit": true}},
             {"next": {"ui": 151, "btn": "next", "ignore": true}})");
    open("First");
    followHand();
    // No save point has been reached yet, so the guide starts over with "left".
    enterAgain();
    EXPECT_FALSE(shows("GuideLightLayer"));
    open("First");
    EXPECT_TRUE(pointsAt("left"));
    // The report of the second step leaves just the one marked "ignore", and after entering again
    // no tap is asked for.
    followUntil([&] { return timesAsked("finish.guide") == 1; });
    enterAgain();
    EXPECT_EQ(followGuide(GUIDE), 0);
}

// ---- never stuck -------------------------------------------------------------------------------

TEST_F(Guide, APageThatNeverComesGivesTheScreensBack) {
    teach(R"({"init": {"ui": 151, "btn": "left"}}, {"next": {"ui": 152, "btn": "left"}})");
    open("First");
    followHand();
    ixo.layers->unlockUI("somebody else", true);
    ASSERT_TRUE(until(isFree));
    // Opens page 152 after all. The guide hasn't ended, it has merely given up its lock, and takes
    // its last step there.
    tap("next");
    EXPECT_EQ(followGuide(GUIDE), 1);
}

TEST_F(Guide, AnotherScreenOnTheWayIsThePlayers) {
    teach(R"({"init": {"ui": 151, "btn": "next"}}, {"talk": {"ui": 9, "talk": 200302}})");
    open("First");
    followHand();
    EXPECT_TRUE(shows("Second"));
    // Second isn't the page that the talk step names, so the player gets it back within the limit
    // of 150.
    EXPECT_TRUE(until(isFree, 150));
    // The message is the screen that the talk step has waited for.
    ixo.game->showMsg("Tea", "It is ready.");
    EXPECT_EQ(followGuide(GUIDE), 1);
}

TEST_F(Guide, WaitsForAButtonThatComesInLater) {
    teach(R"({"init": {"ui": 151, "btn": "left"}}, {"next": {"ui": 151, "btn": "right"}})");
    open("First");
    ASSERT_TRUE(pointsAt("left"));
    engine::Node& right = node("right");
    // Hidden before the tap, so that the next step finds its page but no target.
    right.setVisible(false);
    followHand();
    wait(1s);
    EXPECT_FALSE(guideAsks());
    right.setVisible(true);
    EXPECT_TRUE(pointsAt("right"));
}

TEST_F(Guide, AButtonThatStaysHiddenEndsTheGuideSoon) {
    teach(R"({"init": {"ui": 151, "btn": "left"}}, {"next": {"ui": 151, "btn": "right"}})");
    open("First");
    ASSERT_TRUE(pointsAt("left"));
    node("right").setVisible(false);
    followHand();
    EXPECT_TRUE(until([] { return isGuideOver(GUIDE) && isFree(); }, 180));
}

TEST_F(Guide, AStatusThatNeverComesGivesTheScreensBack) {
    teach(R"({"init": {"ui": 151, "btn": "left", "status": 53}})");
    open("First");
    EXPECT_EQ(locks(), 1);
    ASSERT_TRUE(until(isFree));
    // The lock must not come back once the wait has run out.
    wait(1s);
    EXPECT_TRUE(isFree());
}

TEST_F(Guide, WhoHasWaitedLongEnoughIsNotKeptAgainWhenTheTargetIsLost) {
    teach(R"({"init": {"ui": 151, "btn": "left", "status": 53}})");
    open("First");
    ASSERT_TRUE(until(isFree));
    first().guide().setGuideStatus(GuideStatus::ROLE_SKILL_UP);
    ASSERT_TRUE(pointsAt("left"));
    // The step has already used up its wait for the status. Losing its target now, on a page that
    // isn't ready, must not start another long lock.
    first().busy = true;
    node("left").setEnabled(false);
    ASSERT_TRUE(until(isFree));
    wait(2s);
    EXPECT_TRUE(isFree());
}

TEST_F(Guide, AButtonThatThePageDoesNotKnowEndsTheGuide) {
    teach(R"({"init": {"ui": 151, "btn": "nowhere", "status": 53}})");
    // With the status set, the unknown name is all that can stop the step.
    open("First").guide().setGuideStatus(GuideStatus::ROLE_SKILL_UP);
    EXPECT_EQ(followGuide(GUIDE), 0);
    EXPECT_TRUE(until(isFree));
}

TEST_F(Guide, AButtonThatLeadsToNothingEndsTheGuide) {
    teach(R"({"init": {"ui": 151, "btn": "left", "cb": true}})");
    open("First");
    // The page never calls back, so each tap on "left" leaves the step where it was. The guide has
    // to give up within 40 taps.
    for (int taps = 0; taps < 40 && !isGuideOver(GUIDE); ++taps) tapAt({300, 300});
    EXPECT_TRUE(isGuideOver(GUIDE) && isFree());
}

TEST_F(Guide, AStepWhoseScreenWasClosedIsTakenAgain) {
    teach(
        R"({"init": {"ui": 151, "btn": "left"}}, {"next": {"ui": 151, "btn": "right", "rollback": 1}})");
    open("First");
    followHand();
    ASSERT_TRUE(pointsAt("right"));
    // Closes the page in the middle of the second step, whose "rollback" sends the guide to the
    // first step when the page is opened again.
    first().popSelf();
    wait(3s);
    open("First");
    ASSERT_TRUE(pointsAt("left"));
    // The strong step is in force again, and a tap on "right" doesn't come through.
    tapAt({1000, 300});
    EXPECT_THAT(first().done, testing::IsEmpty());
    EXPECT_EQ(followGuide(GUIDE), 2);
}

TEST_F(Guide, ARefusedReportAsksForNothingTwice) {
    teach(R"({"init": {"ui": 151, "btn": "left", "submit": true}},
             {"next": {"ui": 151, "btn": "right"}})");
    refuse("finish.guide");
    open("First");
    followHand();
    ASSERT_TRUE(until([] { return says("Not now."); }));
    ixo.game->hideMsg();
    // The refusal doesn't hold the guide up, nor does it send the player back to "left".
    EXPECT_TRUE(pointsAt("right"));
    EXPECT_THAT(first().done, ElementsAre("left"));
}

TEST_F(Guide, OneThatOnlyWaitsToCloseAScreenGivesUp) {
    teach(R"({"init": {"ui": 151, "btn": "left", "submit": true}},
             {"next": {"ui": 152, "btn": "left", "ignore": true}})");
    open("First");
    followHand();
    // Page 152 isn't opened here. With the save point reported and an "ignore" step left, the
    // guide ends by itself.
    EXPECT_TRUE(until([] { return isGuideOver(GUIDE) && isFree(); }));
}

TEST_F(Guide, ARefusedEndIsNotReportedAgainAndAgain) {
    teach(R"({"init": {"ui": 151, "btn": "left"}})");
    refuse("finish.guide");
    open("First");
    followGuide(GUIDE);
    wait(2s);
    // The one request is the refused one. Two seconds later there is still no second try.
    EXPECT_EQ(timesAsked("finish.guide"), 1);
    EXPECT_TRUE(isFree());
}

TEST_F(Guide, ALostReplyGivesTheScreensBack) {
    teach(R"({"init": {"ui": 151, "btn": "left", "submit": true}})");
    neverAnswer("finish.guide");
    open("First");
    followHand();
    EXPECT_TRUE(until(isFree));
}

TEST_F(Guide, OneThatIsToldAgainWithOnlyClosingLeftEndsAtOnce) {
    teach(R"({"init": {"ui": 151, "btn": "left", "submit": true}},
             {"next": {"ui": 151, "btn": "right", "ignore": true}})");
    open("First");
    followHand();
    ASSERT_TRUE(pointsAt("right"));
    pb::GuideNotify again;
    *again.add_guide() = role().data().guide_list().current(0);
    // Tells the client of the same guide while its last step is asking. Nothing but an "ignore"
    // step is left, so it ends instead of beginning again.
    push("guide.notify", again);
    EXPECT_TRUE(until([] { return isGuideOver(GUIDE) && isFree(); }));
}

TEST_F(Guide, AnEndLockRunsOutToo) {
    guideScripts(R"({"ID": 501, "Step": 501, "Steps": [{"init": {"ui": 151, "btn": "left"}},
                     {"clear": {"islocal": true, "endlock": true}}]})");
    ixo.trigger->activateGuide(501);
    open("First");
    followGuide(501);
    wait(1s);
    // The guide is over, yet "endlock" keeps one lock, which has to run out by itself.
    EXPECT_EQ(locks(), 1);
    EXPECT_TRUE(until(isFree));
}

TEST_F(Guide, OneWithoutAScriptIsOverAtOnce) {
    // The role has the guide as a current one, but there is no script to run, so it ends without a
    // tap.
    guideScripts("");
    enterAgain(
        [](server::Role& role) { role.data().mutable_guide_list()->add_current()->set_id(GUIDE); });
    EXPECT_EQ(followGuide(GUIDE), 0);
}

}  // namespace
}  // namespace game::triggers
