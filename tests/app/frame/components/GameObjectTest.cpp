/*
 * Follows behaviours through their life on a GameObject: start, update, completion and removal.
 * The test behaviours write each step to one list, and the tests compare its order. Completion
 * only marks a behaviour; the next updateBehaviors takes it away.
 */
#include <gmock/gmock.h>

#include <string>

#include "app/components/figures/GameObject.h"
#include "engine/scene/Director.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Global because the behaviours are built inside addBehavior and get only their parameters, with
// no way to the fixture. The fixture empties it before each test.
std::vector<std::string> heard;

struct Line {
    std::string text = "…";
    bool atOnce = false;
};

class Talk : public BehaviorWith<Line> {
public:
    using Behavior::setCompleted;

protected:
    void start() override {
        heard.push_back("start " + params().text);
        if (params().atOnce) setCompleted();
    }
    void update(double) override { heard.push_back(params().text); }
    void destroy() override { heard.push_back("end " + params().text); }
};
// Separate classes are needed because adding by type keeps one behaviour of each class.
class Walk : public Talk {};
class Wave : public Talk {};

class StoryEvent : public GameObject {
public:
    explicit StoryEvent(int64_t id) : id(id) {}
    int64_t id;

protected:
    int64_t eventid() const override { return id; }
};

std::vector<std::string> taken() { return std::exchange(heard, {}); }

class GameObjectTest : public testing::Test {
protected:
    GameObjectTest() { heard.clear(); }
    GameObject figure;
};

}  // namespace

TEST_F(GameObjectTest, ACompletedBehaviourGoesWithoutTheOthersMissingAFrame) {
    auto& walk = figure.addBehavior<Walk>({"walk"});
    figure.addBehavior<Talk>({"talk"});
    figure.addBehavior<Wave>({"wave", true});
    EXPECT_THAT(taken(), ElementsAre("start walk", "start talk", "start wave"));
    EXPECT_EQ(figure.getBehaviorCount(), 3);
    EXPECT_FALSE(figure.isAllCompleted());

    walk.setCompleted();
    // Walk and Wave are removed during this pass without an update of their own, while Talk,
    // standing between them, still gets its turn.
    figure.updateBehaviors(0.1);
    EXPECT_THAT(taken(), ElementsAre("end walk", "talk", "end wave"));
    EXPECT_TRUE(figure.hasBehavior<Talk>());
    figure.removeAllBehaviors();
    EXPECT_TRUE(figure.isAllCompleted());
}

TEST_F(GameObjectTest, OneOfAClassOnlyGetsNewParameters) {
    auto& first = figure.addBehavior<Wave>({"hello"});
    EXPECT_EQ(&figure.addBehavior<Wave>({"goodbye"}), &first);
    figure.updateBehaviors(0.1);
    EXPECT_THAT(taken(), ElementsAre("start hello", "goodbye"));
}

TEST_F(GameObjectTest, ADelayedStartIsCalledOffWithTheBehaviour) {
    figure.addBehavior<Walk>({"late"}, {.delay = 0.5, .tag = "go"});
    figure.addBehavior<Wave>({"never"}, {.delay = 0.5});
    figure.updateBehaviors(0.1);
    // A behaviour that never started is still destroyed, hence "end never", and its pending start
    // is called off. The other start comes from the director's steps, not from updateBehaviors.
    figure.removeBehavior(*figure.getBehavior<Wave>());
    EXPECT_EQ(figure.getBehaviorByTag("go"), figure.getBehavior<Walk>());
    EXPECT_EQ(figure.getBehaviorByTag("stay"), nullptr);
    engine::director().step(40);
    EXPECT_THAT(taken(), ElementsAre("end never", "start late"));
}

TEST_F(GameObjectTest, TheBehavioursOfAStoryEventGoTogether) {
    StoryEvent event(60010001);
    event.addBehavior<Walk>({"one"});
    // Adding a finished object doesn't look for one of the same class, so there are now two Walks;
    // this one keeps the default text.
    event.addBehavior(std::make_shared<Walk>());
    event.removeByEvent(60010002);
    EXPECT_EQ(event.getBehaviorCount(), 2);
    event.removeByEvent(60010001);
    EXPECT_EQ(event.getBehaviorCount(), 0);
}
