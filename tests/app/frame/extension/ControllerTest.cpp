/*
 * Tests the life of screens: how they open, close, are kept and come back, and what the back key,
 * scene changes and locks do to them. A static table registers the test screens by name and path;
 * most are Pages that write their life cycle calls to a shared log, which the tests compare step
 * by step. loadUI shows a screen at once, while openUI brings it in over about 15 frames, so tests
 * with openUI must run frames before the screen counts as arrived.
 */
#include "app/events/ScreenEvents.h"
#include "app/extension/Ex.h"
#include "app/frame/Frame.h"
#include "engine/debug/Fingers.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Global because the screens are made from their table rows and know nothing of the fixture, which
// empties it before each test.
std::vector<std::string> log;

struct PageOptions {
    int page = 1;
};

// Ties the name to its options type, so that opening the screen and reading its arguments agree on
// the type.
constexpr Screen<PageOptions> ONE{"One"};

class Page : public Controller {
protected:
    void note(const std::string& what) { log.push_back(std::string(row().name) + " " + what); }

private:
    void viewDidLoad() override { note("loaded"); }
    void init() override {
        const int page = arguments(ONE).page;
        // Thrown before the note, so a refused page leaves no "init" in the log. Opening without
        // options gives the default page 1, which passes.
        if (page < 1) throw std::out_of_range("there is no such page");
        note("init " + std::to_string(page));
    }
    void didTransitedIn() override { note("in"); }
    void onEnter() override { note("enter"); }
    void onExit() override { note("exit"); }
};

/// It has a way out, and a gate that shows only later.
class House : public Page {
    void viewDidLoad() override {
        for (const char* name : {"way out", "gate"}) {
            const auto button = std::make_shared<engine::Node>();
            button->setName(name);
            // One side has to be a std::string: comparing two char pointers would compare
            // addresses, not letters.
            button->setVisible(name != std::string("gate"));
            view().add(button);
            view().clicks().setExit(*button, [this, name] { note(name); });
        }
    }
};

class Climb : public Page {
    // Makes the back key leave this screen alone while a screen that stays lies above it.
    bool leavingCosts() const override { return true; }
};

const Screens screens{
    {.name = "Climb", .path = "test.Climb", .make = screen<Climb>},
    {.name = "House", .path = "test.House", .make = screen<House>},
    {.name = ONE, .path = "test.One", .make = screen<Page>},
    {.name = "Two", .path = "test.Two", .make = screen<Page>},
    {.name = "Full", .path = "test.Full", .fullScreen = true, .make = screen<Page>},
    {.name = "Staying", .path = "test.Staying", .kind = ScreenKind::STAYING, .make = screen<Page>},
    {.name = "Town", .path = "test.Town", .kind = ScreenKind::SCENE, .make = screen<Page>},
};

class ControllerTest : public Frame {
protected:
    ControllerTest() { log.clear(); }
    std::vector<std::string> taken() { return std::exchange(log, {}); }
    // Paths from back to front, so the last one is the screen in front.
    const std::vector<std::string>& open() { return layers->uiLayer->order(); }
};

}  // namespace

TEST_F(ControllerTest, AScreenComesWithItsOptionsAndGoesForGood) {
    std::string closed;
    game.openUI(ONE, {3}, {.closeCallBack = [&] { closed += "told "; }});
    EXPECT_THAT(taken(), ElementsAre("One loaded", "One init 3", "One enter"));
    frames(14);
    EXPECT_THAT(taken(), IsEmpty());
    frames(2);
    EXPECT_THAT(taken(), ElementsAre("One in"));

    Controller* screen = layers->uiLayer->subForPath("test.One");
    EXPECT_TRUE(screen->popSelf(true, [&] { closed += "closed "; }));
    // A second close is refused and adds no callback. When the first is done, its own callback
    // runs before the closeCallBack given at the opening.
    EXPECT_FALSE(screen->popSelf()) << "it is on its way out";
    frames(16);
    EXPECT_THAT(taken(), ElementsAre("One exit"));
    EXPECT_EQ(closed, "closed told ");
    EXPECT_THAT(open(), IsEmpty());
}

TEST_F(ControllerTest, AKeptScreenComesBackAsItWas) {
    Controller* first = game.loadUI("One");
    first->push(*Screens::find("Two"));
    // With false the screen is kept for later. It returns as the same object, so "loaded" isn't
    // noted again, but init runs with the new options and the child pushed onto it is gone.
    first->popSelf(false);
    taken();
    Controller* again = game.loadUI(ONE, {2});
    EXPECT_EQ(first, again);
    EXPECT_EQ(again->subForPath("test.Two"), nullptr);
    EXPECT_THAT(taken(), ElementsAre("One init 2", "One in", "One enter"));
}

TEST_F(ControllerTest, AKeptScreenComesBackTheWayItFirstCame) {
    Controller* const screen = game.openUI(ONE);
    frames(20);
    screen->popSelf(false);
    frames(20);
    game.loadUI(ONE);
    frames(20);
    // Closing leaves the view at the end of its animation; coming back without one must still
    // restore the full size.
    EXPECT_EQ(screen->view().scaleX(), 1);
}

TEST_F(ControllerTest, ASceneMayChangeWhileAFullScreenCloses) {
    game.loadUI("Full", {}, {.viewTransition = ViewTransition::OPACITY});
    frames(20);
    EXPECT_TRUE(layers->uiLayer->subForPath("test.Full")->popSelf());
    game.openScene("Town");
    EXPECT_THAT(open(), IsEmpty());
    EXPECT_EQ(game.currentSceneName(), "Town");
}

TEST_F(ControllerTest, OpeningAnOpenScreenBringsItToTheFrontWithTheNewOptions) {
    std::string told;
    game.loadUI("One", {}, {.closeCallBack = [&] { told += "first"; }});
    game.loadUI("Two");
    taken();
    // The open screen is used again: it exits, gets page 5 and enters in front. Its first
    // closeCallBack stays in force and the second is ignored.
    game.loadUI(ONE, {5}, {.closeCallBack = [&] { told += "second"; }});
    EXPECT_THAT(open(), ElementsAre("test.Two", "test.One"));
    EXPECT_THAT(taken(), ElementsAre("One exit", "One init 5", "One in", "One enter"));
    layers->uiLayer->subForPath("test.One")->popSelf();
    EXPECT_EQ(told, "first");

    // A suffix becomes part of the path, so these stand beside the plain "Two" instead of
    // replacing it.
    game.loadUI("Two", {}, {}, "a");
    game.loadUI("Two", {}, {}, "b");
    EXPECT_THAT(open(), ElementsAre("test.Two", "test.Two.a", "test.Two.b"));
}

TEST_F(ControllerTest, AnOpenScreenThatCantShowWhatIsAskedStaysOpen) {
    game.loadUI("One");
    game.loadUI("Two");
    // Page 0 makes init throw after the screen has been brought to the front, so the order changes
    // although the call fails.
    EXPECT_THROW(game.loadUI(ONE, {0}), std::out_of_range);
    EXPECT_THAT(open(), ElementsAre("test.Two", "test.One"));
}

TEST_F(ControllerTest, ClosingDuringTheOpeningWaitsForItsEnd) {
    Controller* screen = game.openUI("One");
    screen->close();
    frames(15);
    EXPECT_FALSE(open().empty());
    // 31 frames in all: about 15 to finish opening, then about 15 for the closing that waited.
    frames(16);
    EXPECT_THAT(open(), IsEmpty());
}

TEST_F(ControllerTest, AScreenOnItsWayOutMakesRoomForANewOne) {
    int closed = 0;
    game.openUI("One", {}, {.closeCallBack = [&] { ++closed; }});
    frames(20);
    layers->uiLayer->subForPath("test.One")->popSelf();
    frames(5);
    taken();
    // The old screen is cut short: it exits and reports its end before the new one loads. The
    // frames that follow show that its unfinished closing doesn't take away the new screen on the
    // same path.
    game.openUI("One");
    EXPECT_EQ(closed, 1);
    EXPECT_THAT(taken(), ElementsAre("One exit", "One loaded", "One init 1", "One enter"));
    frames(30);
    EXPECT_THAT(open(), ElementsAre("test.One"));
}

TEST_F(ControllerTest, ScreensTakeOnlyTheirOwnOptions) {
    EXPECT_THROW(game.loadUI("One", std::string("page")), std::logic_error);
    EXPECT_THROW(game.loadUI(ONE)->arguments(Screen<int>{"Other"}), std::logic_error);
}

TEST_F(ControllerTest, NamesAndPathsAreTakenOnce) {
    expectLogged("no screen is called Other");
    EXPECT_THROW(Screens({{.name = "Two", .path = "test.Other"}}), std::logic_error);
    EXPECT_THROW(Screens({{.name = "Other", .path = "test.Two"}}), std::logic_error);
    // The second table failed on its path, not its name, so this shows that a refused row leaves
    // no name behind.
    EXPECT_EQ(game.loadUI("Other"), nullptr);
}

TEST_F(ControllerTest, TheBackKeyClosesTheNewestThatItMayOnTheLowestLayer) {
    struct Opened {
        const char* name;
        Controller* layer;
        const char* suffix = "";
    };
    Controller &ui = *layers->uiLayer, &top = *layers->topUILayer, &alert = *layers->alertLayer;
    const struct {
        const char* situation;
        std::vector<Opened> opened;
        // The screen the key should close; empty when popTop should find nothing to do and return
        // false.
        const char* closes;
    } cases[] = {
        {"the newest", {{"One", &ui}, {"Two", &ui}}, "Two"},
        {"below one that stays", {{"One", &ui}, {"Staying", &ui}}, "One"},
        {"below one with a suffix", {{"One", &ui}, {"Two", &ui, "left"}}, "One"},
        {"below a box", {{"One", &ui}, {"Two", &alert}}, "One"},
        {"a box, when nothing else may go", {{"Staying", &ui}, {"Two", &alert}}, "Two"},
        {"the top layer before a box", {{"One", &alert}, {"Two", &top}}, "Two"},
        {"toasts last", {{"One", layers->msgLayer}, {"Two", &alert}}, "Two"},
        {"no cover", {{"One", layers->busyLayer}, {"Two", layers->guideLayer}}, ""},
        {"no scene", {}, ""},
    };
    for (const auto& each : cases) {
        // Clears what the case before left behind. Town stays open in all cases, so the last one,
        // with nothing opened, shows that the key doesn't close a scene.
        game.openScene("Town");
        game.closeAll();
        for (const Opened& screen : each.opened)
            game.loadUI(screen.name, {}, {.uilayer = screen.layer}, screen.suffix);
        taken();
        const std::string closes = each.closes;
        EXPECT_EQ(game.popTop(), !closes.empty()) << each.situation;
        EXPECT_EQ(taken(),
                  closes.empty() ? std::vector<std::string>() : std::vector{closes + " exit"})
            << each.situation;
    }
}

TEST_F(ControllerTest, TheBackKeyGivesNothingUpBelowAScreenThatStays) {
    game.loadUI("Climb");
    game.loadUI("Staying");
    taken();
    // The key counts as used though nothing closes. One, which costs nothing to leave, is closed
    // from below a staying screen in the cases above; Climb has to wait until Staying is gone.
    EXPECT_TRUE(game.popTop()) << "or a phone would ask whether to end the game";
    EXPECT_THAT(taken(), IsEmpty());
    game.loadUI("Two", {}, {.uilayer = layers->alertLayer});
    taken();
    EXPECT_TRUE(game.popTop());
    EXPECT_THAT(taken(), ElementsAre("Two exit"));
    game.closeUI(ScreenName("Staying"));
    taken();
    EXPECT_TRUE(game.popTop());
    EXPECT_THAT(taken(), ElementsAre("Climb exit"));
}

TEST_F(ControllerTest, TheBackKeyPressesTheNewestWayOutThatShows) {
    game.loadUI("One");
    Controller& house = *game.loadUI("House");
    frames(10);
    taken();
    EXPECT_TRUE(game.popTop());
    EXPECT_THAT(taken(), ElementsAre("House way out"));
    // Lets the lock that follows a click run out. Without such a pause the press is swallowed, as
    // the last popTop shows: it returns true but notes nothing.
    frames(10);
    house.get("gate").setVisible(true);
    EXPECT_TRUE(game.popTop());
    EXPECT_THAT(taken(), ElementsAre("House gate"));
    EXPECT_TRUE(game.popTop());
    EXPECT_THAT(taken(), IsEmpty()) << "two keys in one moment are one";
}

TEST_F(ControllerTest, AScreenOnItsWayIsNotClosedByTheBackKey) {
    game.loadUI("One");
    game.openUI("Two");
    EXPECT_FALSE(game.popTop());
    frames(20);
    EXPECT_TRUE(game.popTop());
    // Two is now on its way out, and until it has gone the key mustn't reach through to One.
    EXPECT_FALSE(game.popTop());
}

TEST_F(ControllerTest, AFullScreenHidesTheSceneWhileItIsOpen) {
    game.openUI("Full");
    EXPECT_FALSE(engine::director().sceneShown());
    // Opening it again mustn't hide the scene a second time, or the single popSelf below wouldn't
    // bring it back.
    game.openUI("Full");
    layers->uiLayer->subForPath("test.Full")->popSelf();
    EXPECT_TRUE(engine::director().sceneShown());
}

TEST_F(ControllerTest, ASceneReplacesAllScreensButThoseItKeeps) {
    expectLogged("One is no scene");
    game.loadUI("One");
    game.loadUI("Two");
    game.openScene("Town", {}, {.keepUI = {"Two"}});
    EXPECT_EQ(game.currentSceneName(), "Town");
    EXPECT_THAT(open(), ElementsAre("test.Two"));
    EXPECT_NE(layers->sceneLayer->subForPath("test.Town"), nullptr);
    game.openScene("One");
    EXPECT_EQ(game.currentSceneName(), "Town");
}

TEST_F(ControllerTest, ClosedScreensAreForgottenOnceThereAreMoreThanThree) {
    for (const char* suffix : {"1", "2", "3", "4"})
        game.loadUI("One", {}, {}, suffix)->popSelf(false);
    EXPECT_EQ(layers->cacheCount(), 4);
    game.loadUI("Two");
    // Four kept screens are more than three, so all of them go, not just the oldest.
    frames(2);
    EXPECT_EQ(layers->cacheCount(), 0);
}

TEST_F(ControllerTest, TheLocksAreCounted) {
    layers->lockUI("a");
    layers->lockUI("b");
    layers->unlockUI("a");
    // An unlock takes effect a little later, so both locks still count here; ten frames on only
    // "b" is left.
    EXPECT_EQ(layers->uiLocks(), 2);
    frames(10);
    EXPECT_EQ(layers->uiLocks(), 1);
    layers->lockUI("c", 5);
    // The name "all" drops every lock whatever its name, here both "b" and "c".
    layers->unlockUI("all", true, 0);
    frames(1);
    EXPECT_EQ(layers->uiLocks(), 0);
}

TEST_F(ControllerTest, TheScreenLockTakesTouchesOnceItHasItsCover) {
    int taps = 0;
    ex::layout(op().size(400, 300).to(engine::director().scene()).touchable(true).onClick([&] {
        ++taps;
    }));
    const engine::Vec2 place{200, 150};
    layers->lockScreen("a");
    engine::fingers::tap(place);
    EXPECT_EQ(taps, 1);
    layers->createScreenTouchLayer();
    // The lock "a" was taken before there was a cover and isn't made up for, so this tap still
    // lands; only "b", taken afterwards, stops one.
    engine::fingers::tap(place);
    EXPECT_EQ(taps, 2);
    layers->lockScreen("b");
    engine::fingers::tap(place);
    EXPECT_EQ(taps, 2);
    layers->unlockScreen("all", true);
    engine::fingers::tap(place);
    EXPECT_EQ(taps, 3);
}

TEST_F(ControllerTest, ADailyTaskRunsAtItsHourOnTheGamesClock) {
    engine::controlRealClock(true);
    // 20:59:30 as seconds of the day. At sixty frames a second, 29 seconds end just before 21:00
    // and two more pass it, so the task runs exactly once.
    time.set({20 * 3600 + 59 * 60 + 30});
    int runs = 0;
    class Clock : public Controller {
    public:
        using Controller::scheduleTask;
    };
    static const Screens clock{{.name = "Clock", .path = "test.Clock", .make = screen<Clock>}};
    auto& screen = static_cast<Clock&>(*game.loadUI("Clock"));
    screen.scheduleTask(21, [&] { ++runs; });
    frames(29 * 60);
    EXPECT_EQ(runs, 0);
    frames(2 * 60);
    EXPECT_EQ(runs, 1);
}
