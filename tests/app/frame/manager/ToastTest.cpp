/*
 * Shows short messages directly and through an event, then reads their place and number from the
 * message layer. A new toast takes the lowest place and pushes the older ones up by its own
 * height. Time passes only through frames, so the counts of frames decide what is still there.
 */
#include "app/events/PlayerEvents.h"
#include "app/frame/Frame.h"
#include "app/manager/TipMessageController.h"

using namespace game;

TEST_F(Frame, ToastsStackAboveTheNewestAndGoAfterTwoSeconds) {
    // The layer's first child is no toast, hence the 1 taken off here and the index 1 for the
    // oldest.
    const auto toasts = [this] { return layers->msgLayer->view().children().size() - 1; };
    ixo.tips->show("one");
    frames(30);
    events.post(PLAYER_NOTICE, {"two"});
    frames(60);
    ASSERT_EQ(toasts(), 2u);
    const auto& first = layers->msgLayer->view().children()[1];
    EXPECT_EQ(first->find("tipText")->describe(), "one");
    EXPECT_NEAR(first->position().y, 60, 0.01);
    EXPECT_NEAR(first->find("tipText")->screenRect().centre().x, 568, 1);
    EXPECT_NEAR(first->find("bgImage")->width(), first->find("tipText")->width() + 40, 0.01);
    // At 60 frames a second, two seconds are 120 frames. "one" is 125 frames old after this and
    // gone, while "two" came 30 later and is only 95 old.
    frames(35);
    EXPECT_EQ(toasts(), 1u);
    frames(30);
    EXPECT_EQ(toasts(), 0u);
}

TEST_F(Frame, ALongToastBreaksIntoLinesAndPushesTheOthersHigher) {
    std::string message = "The harbour is closed";
    for (int i = 0; i < 30; ++i) message += " for cleaning";
    // All three are shown before a frame has run, so the stacking can't depend on an earlier toast
    // having settled.
    for (const char* text : {"older", message.c_str(), "newest"}) ixo.tips->show(text);
    frames(60);
    const auto strip = [this](size_t toast) {
        return layers->msgLayer->view().children()[toast]->get("bgImage").screenRect();
    };
    const engine::Rect older = strip(1), longest = strip(2), newest = strip(3);
    EXPECT_GE(longest.x, 0);
    EXPECT_LE(longest.right(), engine::director().screen().width);
    // Each strip begins exactly where the one below it ends, however many lines that one has.
    EXPECT_NEAR(newest.top(), longest.y, 0.01);
    EXPECT_NEAR(longest.top(), older.y, 0.01);
    const engine::Node& words = layers->msgLayer->view().children()[2]->get("tipText");
    EXPECT_GT(words.screenRect().y, longest.y);
    EXPECT_LT(words.screenRect().top(), longest.top());
}
