/*
 * Tests how touches become clicks, long presses and repeated presses. The fixture puts two buttons
 * side by side, and press holds a finger down for a number of frames; handlers write to the log in
 * the order they run. Presses need frames between them, since a click locks all buttons for a
 * moment.
 */
#include "app/extension/mvc/ClickHandler.h"
#include "app/frame/Frame.h"
#include "engine/scene/Touches.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Clicks : public Frame {
protected:
    Clicks() {
        for (const auto& button : {a, b}) {
            button->setSize({100, 100});
            engine::director().scene()->add(button);
        }
        b->setPosition(200, 0);
        ClickHandler::sound = [this] { ++sounds; };
    }
    // The sound hook is static and holds this, so it would outlive the fixture if it weren't taken
    // back.
    ~Clicks() override { ClickHandler::sound = nullptr; }

    void press(engine::Vec2 point, int hold = 1) {
        engine::touches::began(0, point);
        frames(hold);
        engine::touches::ended(0, point);
    }
    auto note(std::string text) {
        return [this, text] { log.push_back(text); };
    }

    std::shared_ptr<engine::Node> a = std::make_shared<engine::Node>(),
                                  b = std::make_shared<engine::Node>();
    ClickHandler clicks;
    std::vector<std::string> log;
    int sounds = 0;
};

}  // namespace

TEST_F(Clicks, AllButtonsShareOneLock) {
    clicks.addClick(*a, note("a"));
    clicks.addClick(*b, note("b"));
    press({50, 50});
    // Comes straight after the click on a, so the lock swallows it without a sound, though the
    // finger stays for five frames.
    press({250, 50}, 5);
    EXPECT_THAT(log, ElementsAre("a"));
    frames(10);
    press({250, 50});
    EXPECT_THAT(log, ElementsAre("a", "b"));
    EXPECT_EQ(sounds, 2);
}

TEST_F(Clicks, ALongPressTakesThePlaceOfTheClick) {
    clicks.addClick(*a, note("click"));
    clicks.addLongPress(*a, [this](bool pressed) { log.push_back(pressed ? "held" : "let go"); });
    press({50, 50}, 15);
    frames(20);
    // A hold of 15 frames still counts as a click; 21 frames pass the limit, and the release then
    // gives "let go" instead of a click.
    press({50, 50}, 21);
    EXPECT_THAT(log, ElementsAre("click", "held", "let go"));
}

TEST_F(Clicks, AHeldButtonCanRepeat) {
    clicks.addTimerPress(
        *a,
        [this](int times, bool held) {
            log.push_back(std::to_string(times) + (held ? "" : " end"));
        },
        0.1);
    // At sixty frames a second 0.1 is 6 frames, so 19 frames hold three repeats, at 6, 12 and 18.
    // The release repeats the last count with held false.
    press({50, 50}, 19);
    EXPECT_THAT(log, ElementsAre("1", "2", "3", "3 end"));
}

TEST_F(Clicks, HandlersGoByPriorityAndMayRunOnce) {
    clicks.addClick(*a, note("own"));
    clicks.addClick(*a, note("guide"), {.priority = 100, .once = true});
    const auto removed = clicks.addClick(*a, note("removed"));
    clicks.remove(*a, removed);
    press({50, 50});
    frames(20);
    press({50, 50});
    EXPECT_THAT(log, ElementsAre("guide", "own", "own"));
}

TEST_F(Clicks, NothingIsHeardWhileOffOrOnceAllHandlersAreGone) {
    clicks.addClick(*a, note("a"));
    clicks.disable();
    clicks.enable();
    // With no frame since enable, the handler must still be deaf. The frames after it rule that
    // out as the cause of the second silence, which is due to clear.
    press({50, 50}, 0);
    EXPECT_THAT(log, IsEmpty());
    frames(2);
    clicks.clear();
    press({50, 50});
    EXPECT_THAT(log, IsEmpty());
    EXPECT_EQ(sounds, 0);

    clicks.addClick(*a, [this] {
        // The handler removes itself while it runs. The one added here must wait for the next
        // press instead of joining this one.
        clicks.clear();
        clicks.addClick(*a, note("new"));
    });
    press({50, 50});
    frames(20);
    press({50, 50});
    EXPECT_THAT(log, ElementsAre("new"));
}

TEST_F(Clicks, AHoldEndsWithItsHandlersAndWithItsFinger) {
    int repeats = 0;
    clicks.addTimerPress(*a, [&](int, bool) { ++repeats; });
    engine::touches::began(0, {50, 50});
    frames(20);
    clicks.clear();
    frames(60);
    engine::touches::ended(0, {50, 50});
    EXPECT_EQ(repeats, 1);

    clicks.addTimerPress(*a, [&](int, bool) { ++repeats; });
    engine::touches::began(0, {50, 50});
    // The finger lifts while the handler is off, so the release goes unheard; the hold must end
    // anyway, or it would repeat through the 60 frames.
    clicks.disable();
    engine::touches::ended(0, {50, 50});
    frames(60);
    EXPECT_EQ(repeats, 1);
    EXPECT_EQ(sounds, 1);
}
