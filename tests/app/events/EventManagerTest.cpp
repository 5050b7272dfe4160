/*
 * Checks how events posted by name and channel reach their listeners, and when those listeners
 * end. Each test gets its own manager and a fresh scene; nodes hung on that scene own listeners,
 * and the counter `heard` shows which callbacks ran. The director is reset before and after, so no
 * scene passes on to the next test.
 */
#include <gtest/gtest.h>

#include "app/events/EventManager.h"
#include "engine/scene/Director.h"

using namespace game;

namespace {
struct Gain {
    int coins = 0;
};
constexpr Event<> CHANGED{"bag.item.Changed", "bag"};
constexpr Event<> CHANGED_IN_CAPITALS{"BAG.ITEM.CHANGED", "bag"};
constexpr Event<> CHANGED_ELSEWHERE{"bag.item.Changed", "grow"};
constexpr Event<Gain> GAINED{"gained"};

class Events : public testing::Test {
protected:
    void SetUp() override {
        engine::director().reset();
        engine::director().replaceScene(scene);
    }
    void TearDown() override { engine::director().reset(); }
    engine::NodePtr listener() {
        auto node = engine::make<engine::Node>();
        scene->add(node);
        return node;
    }

    EventManager events;
    engine::NodePtr scene = engine::make<engine::Node>();
    int heard = 0;
};
}  // namespace

TEST_F(Events, ReachTheirNameOnTheirChannelInAnyLetterCase) {
    events.listen(CHANGED, [&] { ++heard; });
    events.post(CHANGED_IN_CAPITALS);
    EXPECT_EQ(heard, 1);
    events.post(CHANGED_ELSEWHERE);
    EXPECT_EQ(heard, 1);
    events.listen(GAINED, [&](const Gain& gain) { heard = gain.coins; });
    events.post(GAINED, {.coins = 70});
    EXPECT_EQ(heard, 70);
}

TEST_F(Events, ListenersEndWithTheirOwnerAndNobodyElses) {
    const auto one = listener(), other = listener();
    for (const auto& node : {one, other}) events.regist(node.get(), CHANGED, [&] { ++heard; });
    events.unregist(one.get(), CHANGED);
    events.post(CHANGED);
    EXPECT_EQ(heard, 1);
    // Leaving the scene ends the node's listener for good, so the next post leaves `heard` at 1.
    other->detach();
    scene->add(other);  // back on the scene, it has to listen again
    events.post(CHANGED);
    EXPECT_EQ(heard, 1);
    {
        // The set ends its listeners when the block closes: the post inside raises `heard` to 2,
        // the one after it changes nothing.
        ListenerSet service(events);
        service.add(CHANGED, [&] { ++heard; });
        events.post(CHANGED);
    }
    events.post(CHANGED);
    EXPECT_EQ(heard, 2);
}

TEST_F(Events, ListenersMayAddRemoveAndPostMeanwhile) {
    ListenerId second;
    events.listen(CHANGED, [&] {
        ++heard;
        events.ignore(second);
        events.listen(CHANGED, [&] { heard += 100; });
        events.post(GAINED, {.coins = 1});
        throw std::runtime_error("a listener that fails harms no other");
    });
    second = events.listen(CHANGED, [&] { heard += 10; });
    // This post runs one callback: `second` is ignored before its turn, and the listener added
    // meanwhile waits for the next post. That next post adds 1 and then 100, which gives 102.
    events.post(CHANGED);
    EXPECT_EQ(heard, 1);
    events.post(CHANGED);
    EXPECT_EQ(heard, 102);
}
