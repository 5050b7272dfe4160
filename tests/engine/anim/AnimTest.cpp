/*
 * Drives skeletons and flip books through the director frame by frame and compares what they
 * report with exact lists. The base fixture gives each test a fresh scene root and a folder for
 * asset files, and collects log text in lines. The two derived fixtures write their asset first,
 * then build the node and connect its callbacks to told or frames. Time advances through
 * director().step(), one sixtieth of a second per step at normal speed, so the step counts in the
 * tests follow from the lengths in the JSON.
 */
#include <gmock/gmock.h>

#include "engine/TempFolder.h"
#include "engine/anim/FlipBook.h"
#include "engine/anim/Skeleton.h"
#include "engine/base/Log.h"
#include "engine/draw/Window.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class Anim : public testing::Test {
protected:
    void SetUp() override {
        director().reset();
        files::setWritableFolder(folder.path());
        root = make<Node>();
        director().replaceScene(root);
        // The hook captures this, so TearDown has to take it away before the fixture is destroyed,
        // or a later log line would write into a dead vector.
        setLogHook([this](LogLevel, std::string_view, std::string_view text) {
            lines.emplace_back(text);
        });
    }
    void TearDown() override {
        setLogHook(nullptr);
        director().reset();
    }
    void put(const std::string& name, const std::string& text) {
        folder.put(name, text);
        files::forgetAnswers();
    }

    template <class T>
    std::shared_ptr<T> show(std::shared_ptr<T> node) {
        // The scene shares ownership with the caller, who keeps the pointer in its own type for
        // further calls.
        root->add(node);
        return node;
    }

    TempFolder folder;
    NodePtr root;
    std::vector<std::string> lines, told;
};

class SkeletonTest : public Anim {
protected:
    void SetUp() override {
        Anim::SetUp();
        // Numbers the tests rely on: the hand is set up at 90 degrees and "idle" adds 0 to 90 to
        // that within a second, while "attack" moves the root by 50 within half a second.
        put("cat.json", R"({
            "bones": [{"name": "root"},
                      {"name": "hand", "parent": "root", "pos": [30, 80], "rotation": 90}],
            "slots": [{"name": "body", "bone": "root", "fill": "#FF0000", "size": [40, 20]},
                      {"name": "arm", "bone": "hand", "fill": "#00FF00", "size": [20, 4],
                       "pos": [10, 0]}],
            "animations": {
                "idle": {"length": 1, "bones": {"hand": {"rotate": [[0, 0], [1, 90]]}}},
                "attack": {"length": 0.5, "events": [[0, "begin"], [0.3, "damage"]],
                           "bones": {"root": {"move": [[0, 0, 0], [0.5, 50, 0]]}}}}})");
        cat = show(make<Skeleton>("cat"));
        for (const auto kind : {SkeletonEvent::Start, SkeletonEvent::Keyed, SkeletonEvent::Complete,
                                SkeletonEvent::End})
            cat->on(kind, [this](const SkeletonEvent& event) { note(event); });
    }
    void note(const SkeletonEvent& event) {
        const char* const words[] = {"start", "", "complete", "end"};
        // The kind is used as an index, so the order of words must match the enum's values. The
        // empty word stands at the place of Keyed, which tells the event's own name instead.
        told.push_back(event.kind == SkeletonEvent::Keyed ? event.name : words[event.kind]);
    }

    std::shared_ptr<Skeleton> cat;
};

// One book of 60 frames: sequence "1" covers 1 to 20, sequence "2" covers 21 to 60, with an event
// on frame 45. Names of ended sequences, events and the finish all land in told, so their relative
// order can be checked.
class FlipBookTest : public Anim {
protected:
    void SetUp() override {
        Anim::SetUp();
        put("hit.gaf.json", R"({"size": [200, 100], "frames": 60, "events": {"45": "hit"},
                                "sequences": {"1": [1, 20], "2": [21, 60]}})");
        hit = show(make<FlipBook>("hit.gaf"));
        hit->onFrame([this](int frame) { frames.push_back(frame); });
        hit->onEvent([this](const std::string& name) { told.push_back(name); });
        hit->onFinished([this] { told.emplace_back("finished"); });
    }
    int stepsToFinish() {
        int steps = 0;
        // The limit of 500 turns a book that never finishes into a failed comparison instead of a
        // test that hangs.
        for (; hit->isPlaying() && steps < 500; ++steps) director().step();
        return steps;
    }

    std::shared_ptr<FlipBook> hit;
    std::vector<int> frames;
};

}  // namespace

TEST_F(SkeletonTest, TellsOfStartLoopPassesAndItsOneEnd) {
    cat->setAnimation(0, "idle", true);
    // 210 steps are 3.5 seconds, so the looped animation of one second completes three times and
    // is caught in its fourth pass.
    director().step(210);
    EXPECT_THAT(told, ElementsAre("start", "complete", "complete", "complete"));
    cat->clearTrack(0);
    EXPECT_EQ(told.back(), "end");
    director().step(60);
    // Still five entries: a cleared track tells its end once and stays silent afterwards.
    EXPECT_EQ(told.size(), 5u);

    told.clear();
    cat->setAnimation(0, "attack", false);
    cat->queueAnimation(0, "idle", false);
    // 90 steps are the 0.5 seconds of "attack" plus the one second of the queued "idle", so both
    // ends fall within them.
    director().step(90);
    EXPECT_THAT(told, ElementsAre("start", "begin", "damage", "complete", "end", "start",
                                  "complete", "end"));
}

TEST_F(SkeletonTest, AHandlerThatSetsAnotherAnimationDropsTheRest) {
    // "complete" is expected just once below, so this handler takes the place of the one from
    // SetUp and must call note itself.
    cat->on(SkeletonEvent::Complete, [this](const SkeletonEvent& event) {
        note(event);
        if (event.animation == "attack") cat->setAnimation(0, "idle", true);
    });
    cat->setAnimation(0, "attack", false);
    // 30 steps reach the end of "attack" exactly. Its handler starts "idle" there, so no "end"
    // follows for the replaced animation, and the "start" of the new one waits for the next step.
    director().step(30);
    EXPECT_THAT(told, ElementsAre("start", "begin", "damage", "complete"));
    EXPECT_EQ(cat->trackTime(0), 0);
    director().step();
    EXPECT_NEAR(cat->trackTime(0), FRAME, 1e-9);
    EXPECT_EQ(told.back(), "start");
}

TEST_F(SkeletonTest, AnUnknownAnimationEndsInTheNextFrame) {
    cat->setAnimation(0, "dance", true);
    director().step();
    // Asked to loop, the unknown name is still over after one step, with the full set of events,
    // so code waiting for an end is not left hanging.
    EXPECT_THAT(told, ElementsAre("start", "complete", "end"));
    EXPECT_THAT(lines, ElementsAre(HasSubstr("dance")));
}

TEST_F(SkeletonTest, PosesBonesByTracksMixesAndSetup) {
    EXPECT_EQ(cat->boneRotation("hand"), 90);
    EXPECT_EQ(cat->bonePosition("hand"), (Vec2{30, 80}));
    // The body spans -20 to 20 by -10 to 10. The arm's centre lies 10 along the turned hand, at
    // (30, 90), so it spans 28 to 32 by 80 to 100. Together that is 52 wide and 110 high from
    // (-20, -10).
    EXPECT_EQ(cat->poseBox(), (Rect{-20, -10, 52, 110}));  // the arm points up from the hand

    cat->setPosition(100, 0);
    cat->setScale(-2, 2);
    // The skeleton's own scale and position are applied: 100 - 2 * 30 = 40 and 2 * 80 = 160.
    EXPECT_EQ(cat->bonePositionInParent("hand"), (Vec2{40, 160}));

    cat->setAnimation(0, "idle", false);
    cat->setAnimation(1, "attack", false);
    // Half a second on both tracks: "idle" is half way, 90 + 45 = 135, and "attack" has moved the
    // root its full 50.
    director().step(30);
    EXPECT_NEAR(cat->boneRotation("hand"), 135, 1e-6);
    EXPECT_NEAR(cat->bonePosition("root").x, 50, 1e-6);
    cat->clearTracks();
    director().step(5);
    // Clearing the tracks leaves the bones in their last pose. It takes the next animation, below,
    // to bring the root back to its setup place, and that happens before any step.
    EXPECT_NEAR(cat->bonePosition("root").x, 50, 1e-6);

    cat->setMix("idle", "attack", 0.5);
    cat->setAnimation(0, "idle", false);
    EXPECT_NEAR(cat->bonePosition("root").x, 0, 1e-6);
    director().step(60);
    cat->setAnimation(0, "attack", false);
    director().step(15);
    EXPECT_NEAR(cat->boneRotation("hand"), 135, 1e-6);  // half way from 180 to 90
    // After a quarter of a second "attack" alone would be at 25, and the mix of 0.5 seconds is
    // half done, which gives 12.5.
    EXPECT_NEAR(cat->bonePosition("root").x, 12.5, 1e-6);
}

TEST_F(SkeletonTest, OneAssetIsSharedAndFaultsNameTheirPlace) {
    std::vector<SkeletonAssetPtr> loaded;
    const auto keep = [&](const SkeletonAssetPtr& asset) { loaded.push_back(asset); };
    put("dog.json", "{}");
    SkeletonAsset::load("dog", keep);
    SkeletonAsset::load("dog", keep);
    // Nothing is delivered inside load while the asset still has to be read; both callbacks run in
    // the next step.
    EXPECT_THAT(loaded, IsEmpty());
    director().step();
    ASSERT_EQ(loaded.size(), 2u);
    EXPECT_EQ(loaded[0], loaded[1]);
    // The two entries of loaded are the sole owners, so sharing an asset does not keep it alive by
    // itself.
    EXPECT_EQ(loaded[0].use_count(), 2);
    SkeletonAsset::load("cat", keep);
    // The skeleton from SetUp already holds "cat", so this callback runs inside the call, without
    // a step.
    EXPECT_EQ(loaded.size(), 3u);

    put("bad.json", R"({"bones": [{"name": "a"}, {"name": "b", "parent": "a", "pos": "left"}]})");
    const auto bad = show(make<Skeleton>("bad"));
    EXPECT_THAT(lines, ElementsAre("bad.json: bones[1].pos: a list is expected"));
    director().step();
}

TEST_F(FlipBookTest, PlaysEveryFrameOnceAtAnySpeed) {
    hit->setVisible(false);
    hit->play();
    // 60 frames take 120 steps, two per frame, and being invisible does not halt them.
    EXPECT_EQ(stepsToFinish(), 120);
    EXPECT_EQ(frames.size(), 60u);
    EXPECT_THAT(told, ElementsAre("1", "hit", "2", "finished"));
    EXPECT_EQ(hit->frame(), 60);

    frames.clear();
    director().setTimeScale(2.4);
    hit->play();
    // 120 / 2.4 = 50 steps, each covering 1.2 frames. Some steps therefore pass two frames, and
    // the skipped one must still be told, exactly once.
    EXPECT_EQ(stepsToFinish(), 50);
    EXPECT_EQ(std::count(frames.begin(), frames.end(), 39), 1);

    director().setTimeScale(1);
    frames.clear();
    hit->setReversed(true);
    hit->setFps(60);
    hit->play();
    EXPECT_EQ(stepsToFinish(), 60);
    EXPECT_EQ(frames.front(), 60);
    EXPECT_EQ(frames.back(), 1);
}

TEST_F(FlipBookTest, SequencesLoopAndAreLeft) {
    int loops = 0;
    hit->onNextLoop([&] { ++loops; });
    EXPECT_TRUE(hit->playSequence("1", true));
    // A pass of 20 frames takes 40 steps, so 100 steps hold two full passes and half of a third.
    director().step(100);
    EXPECT_THAT(told, ElementsAre("1", "1"));
    EXPECT_EQ(loops, 2);
    // Jumping to frame 21 leaves the loop of "1". The 80 steps then cover the 40 frames of "2",
    // past the event on 45.
    hit->gotoAndPlay(hit->firstFrame("2"));
    director().step(80);
    EXPECT_THAT(told, ElementsAre("1", "1", "hit", "2"));
    EXPECT_FALSE(hit->playSequence("3"));
}

TEST_F(FlipBookTest, CallbacksMayStartAnewOrRemove) {
    hit->setRemoveWhenFinished(true);
    hit->onFinished([this] {
        told.emplace_back("finished");
        // The restart happens on the first finish alone, otherwise the book would run forever. It
        // must also win over the removal that is due at the same moment.
        if (told.size() == 1) hit->gotoAndPlay(60);
    });
    // Frame 60 ends sequence "2", whose name would otherwise go into told and upset the count that
    // the finish handler looks at.
    hit->onEvent(nullptr);
    hit->gotoAndPlay(60);
    // The last frame lasts two steps, so after three the second run is under way, and after five
    // it has finished and the node is gone.
    director().step(3);
    EXPECT_TRUE(hit->inScene());
    director().step(2);
    EXPECT_FALSE(hit->inScene());
    EXPECT_EQ(told.size(), 2u);
}

TEST_F(FlipBookTest, HangsDownFromItsPosition) {
    // The position is the upper left corner, so with y growing upwards the box lies below it, from
    // -100 to 0.
    EXPECT_EQ(hit->boundingBox(), (Rect{0, -100, 200, 100}));
    hit->gotoAndStop(0);
    // Frames count from 1; a lower number is raised to the first frame.
    EXPECT_EQ(hit->frame(), 1);
    const auto missing = show(make<FlipBook>("none.gaf"));
    missing->play();
    director().step(2);
    EXPECT_FALSE(missing->isPlaying());
}
