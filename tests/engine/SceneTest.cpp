/*
 * Runs the scene engine without a window, frame by frame, and checks actions, timers, the node
 * tree and touches. A test hangs nodes below the fixture's root, starts actions or timers, moves
 * time on with director().step() and then looks at values or at a string of letters that the
 * callbacks wrote. A frame lasts 1/60 of a second before the time scale, so step(60) is one
 * second. Director, timers and touches are shared by all tests, which is why callbacks that refer
 * to local variables are stopped or run out before a test ends.
 */
#include <gmock/gmock.h>

#include "engine/base/BackgroundWork.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touches.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// ActionTest, TimerTest and NodeTest are other names for this fixture, so they begin with the same
// named root in a director that has just been reset.
class Scene : public testing::Test {
protected:
    void SetUp() override {
        director().reset();
        root = make<Node>();
        root->setName("root");
        director().replaceScene(root, "test");
    }
    void TearDown() override { director().reset(); }

    // Adds a new named node to the parent, or to the root if none is given. The tree holds it as
    // well, so callers may drop the result.
    NodePtr child(const std::string& name, Node* parent = nullptr) {
        auto node = make<Node>();
        node->setName(name);
        (parent ? parent : root.get())->add(node);
        return node;
    }
    /// Steps until the flag is set, and answers after how many frames.
    int framesUntil(const bool& done) {
        // The flag comes by reference, as a callback sets it during a step. The limit of 300
        // frames ends the loop if that never happens, and the answer is then 300.
        int frames = 0;
        for (; !done && frames < 300; ++frames) director().step();
        return frames;
    }

    NodePtr root;
};

using ActionTest = Scene;
using TimerTest = Scene;
using NodeTest = Scene;

}  // namespace

TEST(Ease, CurvesHaveTheirValuesAtTheQuarters) {
    struct Case {
        const char* name;
        double quarter, half, threeQuarters;
    };
    // The number after the colon is an exponent: "in:3" gives 0.25^3 = 0.0156, and "out:2" gives
    // 0.25^(1/2) = 0.5.
    const Case cases[] = {
        {"linear", 0.25, 0.5, 0.75},           {"in:3", 0.0156, 0.125, 0.4219},
        {"out:2", 0.5, 0.7071, 0.8660},        {"out:5", 0.7579, 0.8706, 0.9441},
        {"inOut:2", 0.125, 0.5, 0.875},        {"sineOut", 0.3827, 0.7071, 0.9239},
        {"expoOut", 0.8232, 0.9688, 0.9945},   {"bounceOut", 0.4727, 0.7656, 0.9727},
        {"backIn", -0.0641, -0.0877, 0.1826},  {"backOut", 0.8174, 1.0877, 1.0641},
        {"elasticOut", 0.9116, 1.0156, 1.0055}};
    for (const Case& c : cases) {
        const Ease ease(c.name);
        EXPECT_EQ(ease(0), 0) << c.name;
        EXPECT_NEAR(ease(0.25), c.quarter, 1e-4) << c.name;
        EXPECT_NEAR(ease(0.5), c.half, 1e-4) << c.name;
        EXPECT_NEAR(ease(0.75), c.threeQuarters, 1e-4) << c.name;
        // The ends must be exact, even where the formula isn't: 1 - 2^(-10t), the usual "expoOut",
        // is only 0.9990 at 1, and an eased action would stop just short of its target.
        EXPECT_EQ(ease(1), 1) << c.name;
    }
}

TEST_F(ActionTest, EndsInItsFrameAtAnyTimeScale) {
    struct Case {
        double scale;
        int frames;
    };
    // A frame is worth scale/60 seconds. At 1.2 that is 0.02, and 0.25 / 0.02 = 12.5 ends in frame
    // 13; at 2.4 it is 0.04, and 6.25 ends in frame 7.
    for (const Case& c : {Case{1, 15}, {1.2, 13}, {2.4, 7}}) {
        director().setTimeScale(c.scale);
        bool done = false;
        root->run(act::sequence(act::delay(0.25), act::call([&] { done = true; })));
        EXPECT_EQ(framesUntil(done), c.frames);
    }
    director().setTimeScale(1);
    bool done = false;
    // 0.65 seconds are exactly 39 frames. Rounding in the three parts mustn't add up to one more.
    root->run(act::sequence(act::delay(0.2), act::delay(0.15), act::delay(0.3),
                            act::call([&] { done = true; })));
    EXPECT_EQ(framesUntil(done), 39);

    std::string order;
    root->run(act::sequence(act::call([&] { order += "a"; }), act::delay(0),
                            act::call([&] { order += "b"; })));
    // A delay of 0 costs no frame: both calls come in a single step.
    director().step();
    EXPECT_EQ(order, "ab");
}

TEST_F(ActionTest, EasingBendsEverythingInside) {
    int calls = 0;
    bool done = false;
    root->run(act::parallel(act::fadeOut(1.5), act::sequence(act::delay(1), act::call([&] {
                                                                 ++calls;
                                                                 done = true;
                                                             })))
                  .ease("sineOut"));
    // The curve bends the time of the whole group. The call is due at 1/1.5 = 0.667 of it, which
    // sineOut reaches at 0.4645 of the real time: 0.697 seconds, or 41.8 frames.
    EXPECT_EQ(framesUntil(done), 42);
    director().step(60);
    EXPECT_EQ(calls, 1);

    std::string order;
    const auto say = [&](const char* text) { return act::call([&order, text] { order += text; }); };
    // This curve runs past 1 and swings back before it settles, so progress crosses the moments of
    // the calls more than once. Still each call comes once, and in order.
    root->run(
        act::sequence(act::delay(0.1), say("a"), act::delay(0.1), say("b")).ease("elasticOut"));
    director().step(15);
    EXPECT_EQ(order, "ab");

    const NodePtr node = child("mover");
    double furthest = 0;
    node->run(act::moveBy(1, {100, 0}).ease("backOut"));
    for (int i = 0; i < 60; ++i) {
        director().step();
        furthest = std::max(furthest, node->position().x);
    }
    // "backOut" overshoots by about a tenth, to nearly 110, and must then land exactly on 100.
    EXPECT_GT(furthest, 109);
    EXPECT_DOUBLE_EQ(node->position().x, 100);
}

TEST_F(ActionTest, ByAddsUpAndToSetsAbsoluteValues) {
    root->run(act::moveBy(1, {10, 0}));
    root->run(act::moveBy(1, {0, 10}));
    director().step(60);
    // Two moves at once each add their own share; neither writes over what the other did.
    EXPECT_NEAR((root->position() - Vec2{10, 10}).length(), 0, 1e-9);

    root->run(act::tintBy(1, -100, 0, 0));
    root->run(act::tintBy(1, -50, -255, 0));
    director().step(60);
    // Red is 255 - 100 - 50 = 105, green 255 - 255 = 0.
    EXPECT_EQ(root->color(), (Color{105, 0, 255, 255}));

    const NodePtr node = child("turner");
    for (const int way : {1, -1}) {  // clockwise for ever, then the other way
        node->setRotation(0);
        // Half turns are equally long both ways round, so the direction is easily lost, above all
        // where a round begins again and 360 is followed by 180.
        node->run(
            act::forever(act::sequence(act::rotateTo(1, 180 * way), act::rotateTo(1, 360 * way))));
        for (int i = 0; i < 4; ++i) {
            director().step(30);
            const double before = node->rotation();
            director().step();
            // 180 degrees in 60 frames are 3 a frame. The remainder hides a jump by a full turn,
            // should the angle be wrapped between the two readings.
            EXPECT_NEAR(std::remainder(node->rotation() - before, 360), 3 * way, 1e-6);
            director().step(29);
        }
        node->stopActions();
    }
    node->setRotation(350);
    node->run(act::rotateTo(0.1, 10));
    director().step(3);
    // From 350 to 10 the short way leads over 360, which is reached after 3 of the 6 frames. The
    // long way would pass 180 there.
    EXPECT_NEAR(node->rotation(), 360, 1e-6);
}

TEST_F(ActionTest, StoppingLeavesValuesAndDropsCalls) {
    bool called = false;
    root->run(act::sequence(act::fadeOut(1), act::call([&] { called = true; })));
    director().step(30);
    root->stopActions();
    director().step(60);
    // Half of 255: opacity keeps its fraction while it fades.
    EXPECT_NEAR(root->opacity(), 127.5, 1e-6);
    EXPECT_FALSE(called);

    std::string order;
    // The action stops itself from inside its own call, and what follows in the sequence must not
    // run any more.
    root->run(act::sequence(act::call([&] {
                                order += "a";
                                root->stopActions();
                            }),
                            act::call([&] { order += "b"; })));
    director().step(2);
    EXPECT_EQ(order, "a");

    const NodePtr node = child("blinker");
    node->setVisible(false);
    node->run(act::blink(0.5, 3));
    int shown = 0;
    for (int i = 0; i < 30; ++i) {
        const bool before = node->visible();
        director().step();
        // Counts only changes from hidden to shown. The node began hidden, so it has to be hidden
        // again after three blinks.
        shown += node->visible() && !before;
    }
    EXPECT_EQ(shown, 3);
    EXPECT_FALSE(node->visible());
    // Repeating something that takes no time would never let a frame end, so it is refused at
    // once.
    EXPECT_THROW(act::forever(act::call([] {})), std::invalid_argument);
}

TEST_F(TimerTest, RunAsOftenAsAsked) {
    struct Case {
        double interval;
        TimerCount count;
        int calls;
    };
    // A count of 0 still gives one call, and an empty count has no limit. At 0.01 seconds 100
    // calls would fit into a second, but a timer comes at most once a frame: 60.
    for (const Case& c : {Case{0.05, 3, 3}, {0.05, 0, 1}, {0.05, {}, 20}, {0.01, {}, 60}}) {
        int calls = 0;
        const TimerId id = timers::every(
            c.interval, [&] { ++calls; }, c.count);
        director().step(60);
        EXPECT_EQ(calls, c.calls) << c.interval;
        timers::stop(id);
    }
    director().setTimeScale(2.4);
    std::vector<double> steps;
    const TimerId id = timers::perFrame([&](double seconds) { steps.push_back(seconds); });
    director().step(2);
    // Timers get scaled time: 2.4 / 60 = 0.04 seconds a frame.
    EXPECT_THAT(steps,
                ElementsAre(testing::DoubleNear(0.04, 1e-9), testing::DoubleNear(0.04, 1e-9)));
    timers::stop(id);
}

TEST_F(TimerTest, TheRealClockMakesUpForNoStall) {
    int calls = 0;
    const TimerId id = timers::realEvery(1, [&] { ++calls; });
    director().step(1);
    advanceRealClock(600);
    director().step(5);
    // Ten minutes pass between two frames, but the missed calls aren't made up for: one comes
    // instead of 600. After that 3600 frames are 60 seconds and add 60 calls.
    EXPECT_EQ(calls, 1);
    director().step(3600);
    EXPECT_EQ(calls, 61);
    timers::stop(id);
}

TEST_F(TimerTest, AnyCallbackMayStopThrowOrStartOthers) {
    std::string order;
    TimerId second;
    // The first callback stops one that is due in the same frame, starts another and throws. The
    // stopped one stays silent, the new one waits for the next frame, and the third still runs, as
    // the error is caught and counted.
    timers::nextFrame([&] {
        order += "1";
        timers::stop(second);
        timers::nextFrame([&] { order += "n"; });
        throw std::runtime_error("broken");
    });
    second = timers::nextFrame([&] { order += "2"; });
    timers::nextFrame([&] { order += "3"; });
    const int errors = caughtErrors();
    director().step();
    EXPECT_EQ(order, "13");
    EXPECT_EQ(caughtErrors(), errors + 1);
    director().step();
    EXPECT_EQ(order, "13n");

    order.clear();
    root->nextFrame("layout", [&] { order += "old"; });
    // The same key replaces what was waiting under it, so only "new" runs.
    root->nextFrame("layout", [&] { order += "new"; });
    {
        // The set takes its timers with it when it goes out of scope, before the frame in which
        // they were due.
        TimerSet owner;
        owner.nextFrame([&] { order += "gone"; });
    }
    director().step();
    EXPECT_EQ(order, "new");

    order.clear();
    const TimerId pushes =
        timers::every(0, [&] { root->nextFrame("redraw", [&] { order += "r"; }); });
    // The first frame only asks; the next three each run what the frame before asked for. If
    // asking again under the same key started the wait anew, nothing would ever be redrawn.
    director().step(4);
    timers::stop(pushes);
    root->cancelNextFrame("redraw");
    EXPECT_EQ(order, "rrr") << "news in every frame doesn't put the redraw off";

    order.clear();
    child("leaver")->every(0, [&] {
        order += "l";
        // The tree held the only lasting reference, so the node goes while its own timer is
        // running, and that timer doesn't come again.
        root->find("leaver")->remove();  // nobody else holds it
    });
    const TimerId broken = timers::every(0, [&] {
        order += "b";
        throw std::runtime_error("broken in every frame");
    });
    int lines = 0;
    // Clears what earlier errors left behind. A timer that throws goes on running, hence two b's,
    // but the same error is logged only once.
    forgetErrors();
    setLogHook([&](LogLevel, std::string_view, std::string_view) { ++lines; });
    director().step(2);
    setLogHook(nullptr);
    EXPECT_EQ(order, "lbb");
    EXPECT_EQ(lines, 1);
    timers::stop(broken);
}

TEST_F(TimerTest, WhatATapAsksForWaitsForTheNextFrame) {
    int asked = 0, delivered = 0;
    const auto ask = [&] {
        ++asked;
        deliverLater([&] { ++delivered; });
    };
    // Keeps the real poller aside, to be put back after three frames.
    const auto window = std::exchange(director().pollEvents, ask);
    director().step(3);
    director().pollEvents = window;
    EXPECT_EQ(asked, 3);
    // What is asked for in one frame is delivered in the next, so the third is still waiting.
    EXPECT_EQ(delivered, 2);
    // Delivers the last one while the counter it refers to still exists.
    director().step();
}

TEST_F(NodeTest, AreFoundByNameAndPath) {
    const NodePtr a = child("a");
    const NodePtr inner = child("x", a.get());
    child("x");
    // The search goes down into "a" before it looks at the root's own second child, so the deeper
    // "x" is found first.
    EXPECT_EQ(root->find("x"), inner.get());
    EXPECT_EQ(root->find("a.x"), inner.get());
    EXPECT_EQ(root->find("root"), nullptr);
    EXPECT_EQ(root->find("x.a"), nullptr);
    EXPECT_EQ(&root->get("a.x"), inner.get());
    EXPECT_THAT([&] { inner->get("y"); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("a.x is missing")));
}

TEST_F(NodeTest, StayWhereTheyAreWhenTheyCantMove) {
    const NodePtr branch = child("branch");
    const NodePtr twig = child("twig", branch.get());
    // A node can't go below its own descendant: that would close a ring. The refusal leaves the
    // tree as it was.
    EXPECT_THROW(twig->add(branch), std::invalid_argument);
    EXPECT_THROW(branch->reparent(*twig), std::invalid_argument);
    EXPECT_EQ(twig->path(), "root.branch.twig");
}

TEST_F(NodeTest, PlaceTheirContentByAnchorScaleTurnAndFlip) {
    const NodePtr node = child("box");
    node->setSize({100, 50});
    node->setAnchor(anchor::CENTER);
    node->setPosition(200, 100);
    EXPECT_EQ(node->boundingBox(), (Rect{150, 75, 100, 50}));
    node->setIgnoreAnchor(true);
    EXPECT_EQ(node->boundingBox(), (Rect{200, 100, 100, 50}));
    node->setIgnoreAnchor(false);
    node->setRotation(90);  // clockwise: what was right is below
    // The middle of the right edge lies 50 to the right of the anchor at (200, 100). Turned
    // clockwise it lies 50 below, at y = 50, as y grows upwards.
    const Vec2 right = node->toScreen({100, 25});
    EXPECT_NEAR(right.x, 200, 1e-9);
    EXPECT_NEAR(right.y, 50, 1e-9);
    node->setRotation(0);
    node->setFlip(true, false);
    // Flipping mirrors the content inside its box, so the lower left corner shows up at the right,
    // 150 + 100 = 250.
    EXPECT_EQ(node->toScreen({0, 0}), (Vec2{250, 75}));
    node->setScale(-1, 1);
    EXPECT_TRUE(node->containsScreenPoint({160, 80}));
    EXPECT_FALSE(node->containsScreenPoint({140, 80}));
}

TEST_F(NodeTest, RestWhileDetachedAndEndWhenRemoved) {
    const NodePtr node = child("traveller");
    int ticks = 0, globalTicks = 0;
    node->run(act::moveBy(1, {60, 0}));
    node->every(0, [&] { ++ticks; });
    const TimerId global = timers::every(0, [&] { ++globalTicks; });
    director().step(30);
    node->detach();
    // While detached, the node's move and timer stand still, and only the global timer counts on:
    // 30 + 600 = 630. Adding the node again lets both go on from where they were.
    director().step(600);
    EXPECT_NEAR(node->position().x, 30, 1e-9);
    EXPECT_EQ(ticks, 30);
    EXPECT_EQ(globalTicks, 630);
    root->add(node);
    director().step(30);
    EXPECT_NEAR(node->position().x, 60, 1e-9);
    // Unlike detach(), this ends actions and timers for good: adding the node again doesn't wake
    // them.
    node->remove();
    root->add(node);
    director().step(10);
    EXPECT_EQ(ticks, 60);
    timers::stop(global);
}

TEST_F(NodeTest, SceneChangesInsideACallbackKeepTheOrderOfNotices) {
    std::string order;
    root->onLeft([&] { order += "old left, "; });
    const NodePtr next = make<Node>();
    next->onEntered([&] { order += "new entered, "; });
    director().setTimeScale(2);
    root->run(act::call([&] {
        director().replaceScene(next, "next");
        order += "call returned";
    }));
    // Gives up the fixture's hold on the old scene, which is then replaced from within its own
    // action and must last until that call has returned.
    root = nullptr;
    director().step(2);
    EXPECT_EQ(order, "old left, new entered, call returned");
    EXPECT_EQ(director().timeScale(), 1);
    EXPECT_EQ(director().sceneName(), "next");
}

TEST_F(NodeTest, DrawInOrderOfZThenOfAdding) {
    const NodePtr a = child("a"), b = child("b"), c = child("c");
    const auto names = [&] {
        std::string result;
        for (const NodePtr& node : root->children()) result += node->name();
        return result;
    };
    a->setZ(0);  // no change, no move
    EXPECT_EQ(names(), "abc");
    a->setZ(1);
    // Coming back to a z puts a node behind its equals in the list, so "a" is now drawn after "b"
    // and "c".
    a->setZ(0);
    EXPECT_EQ(names(), "bca");
    b->setZ(-1);
    c->setZ(5);
    EXPECT_EQ(names(), "bac");
}

TEST_F(NodeTest, ListenersTakeTouchesFrontToBack) {
    std::string heard;
    const auto listen = [&](const NodePtr& node, bool takes, bool swallow) {
        // The listener keeps a plain pointer: a NodePtr inside the node's own listener would keep
        // the node alive for ever.
        node->setTouchListener({.began =
                                    [&heard, node = node.get(), takes](const Touch&) {
                                        heard += node->name();
                                        return takes;
                                    },
                                .ended = [&heard](const Touch&) { heard += "!"; },
                                .cancelled = [&heard](const Touch&) { heard += "?"; },
                                .swallow = swallow});
    };
    const NodePtr back = child("b"), front = child("f"), glance = child("g");
    listen(back, true, true);
    listen(front, true, true);
    listen(glance, false, true);
    // The node added last is asked first. "g" hears the touch but doesn't take it, so its swallow
    // has no effect; "f" takes and swallows it, and "b" hears nothing.
    EXPECT_THAT(touches::began(0, {10, 10}), ElementsAre("f"));
    const NodePtr cover = child("c");
    listen(cover, true, true);
    touches::ended(0, {10, 10});  // a layer that opened in between changes nothing
    EXPECT_EQ(heard, "gf!");
    EXPECT_THAT(touches::began(0, {10, 10}), ElementsAre("c"));
    cover->setVisible(false);
    // Hiding the taker cancels its touch in the next frame, and the later end reaches nobody.
    director().step();
    EXPECT_EQ(heard, "gf!c?");
    touches::ended(0, {10, 10});
    EXPECT_EQ(heard, "gf!c?");
}

TEST_F(NodeTest, WithTouchOnTakeWhatBeginsInTheirContent) {
    std::string heard;
    const auto widget = [&](const std::string& name, Rect area, Node* parent = nullptr) {
        const NodePtr node = child(name, parent);
        node->setPosition(area.x, area.y);
        node->setSize({area.width, area.height});
        node->setTouch(true);
        node->onTouch([&heard, name](TouchPhase phase, const Touch&) {
            heard += name + std::to_string(int(phase));
        });
        return node;
    };
    const auto tapAt = [&](Vec2 from, Vec2 to) {
        heard.clear();
        touches::began(0, from);
        touches::ended(0, to);
        return heard;
    };
    const NodePtr back = widget("b", {0, 0, 200, 200}), front = widget("f", {0, 0, 100, 100});
    front->setOpacity(0);
    // The digits are phases: 0 began, 1 moved, 2 ended, 3 cancelled. A node with opacity 0 can
    // still be touched.
    EXPECT_EQ(tapAt({50, 50}, {50, 50}), "f0f2");
    // Lifting the finger outside counts as a move and then a cancel, not as an end.
    EXPECT_EQ(tapAt({50, 50}, {150, 50}), "f0f1f3");
    EXPECT_EQ(tapAt({150, 50}, {150, 50}), "b0b2");
    front->setSwallow(Swallow::No);
    EXPECT_EQ(tapAt({50, 50}, {50, 50}), "f0b0f2b2");
    front->setSwallow(Swallow::Auto);

    const NodePtr inner = widget("i", {0, 0, 50, 50}, front.get());
    inner->setTellParent(true);
    // A child that tells its parent passes on each phase after handling it itself. Once disabled,
    // it lets the touch through to the parent.
    EXPECT_EQ(tapAt({20, 20}, {20, 20}), "i0f0i2f2");
    inner->setEnabled(false);
    EXPECT_EQ(tapAt({20, 20}, {20, 20}), "f0f2");

    heard.clear();
    touches::began(0, {50, 50});
    touches::began(1, {60, 50});  // a second finger is ignored, and reaches nobody behind
    front->setTouch(false);
    director().step();
    touches::ended(0, {50, 50});
    EXPECT_EQ(heard, "f0f3");

    heard.clear();
    touches::began(0, {150, 50});
    director().showScene(false);
    director().step();
    touches::began(1, {150, 50});
    EXPECT_EQ(heard, "b0b3");
    director().showScene(true);
    touches::began(0, {150, 50});
    // Going inactive cancels at once, without a step, unlike hiding the scene above.
    director().setActive(false);
    EXPECT_EQ(heard, "b0b3b0b3");
    director().setActive(true);
}

TEST_F(NodeTest, ClonesHaveEverythingButHandlersAndTimers) {
    struct Price {
        int gold;
    };
    const NodePtr row = child("row"), icon = child("icon", row.get());
    row->attach<Price>(5);
    row->attach<std::unique_ptr<int>>();
    row->setTouch(true);
    row->setData("shop");
    icon->setZ(-1);
    int taps = 0;
    row->onTap([&] { ++taps; });
    row->after(0.1, [&] { ++taps; });
    const NodePtr twin = row->clone();
    root->add(twin);
    EXPECT_EQ(twin->data(), "shop");
    EXPECT_TRUE(twin->touch());
    EXPECT_EQ(twin->find("icon")->z(), -1);
    twin->attached<Price>()->gold = 9;
    EXPECT_EQ(row->attached<Price>()->gold, 5);
    // A unique_ptr can't be copied, so the clone goes without it, while Price is copied and can be
    // changed apart.
    EXPECT_EQ(twin->attached<std::unique_ptr<int>>(), nullptr);
    twin->touched(TouchPhase::Ended, {});
    row->stopActions();
    // Ten frames go past the 0.1 seconds after which a copied timer would have counted.
    director().step(10);
    EXPECT_EQ(taps, 0);
}

TEST_F(NodeTest, AnEndedActionMayHoldTheLastOfANodeThatHasActions) {
    NodePtr held = make<Node>();
    held->run(act::delay(10));
    // The call owns the last reference. When the sequence ends, the node is destroyed while
    // actions are being stepped, along with its own unfinished delay; the second sequence shows
    // that the others go on.
    root->run(act::sequence(act::delay(0.1), act::call([held = std::move(held)] {})));
    bool later = false;
    root->run(act::sequence(act::delay(0.5), act::call([&] { later = true; })));
    director().step(40);
    EXPECT_TRUE(later);
}
