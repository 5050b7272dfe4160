#include "app/events/PlayerEvents.h"
#include "app/frame/Frame.h"
#include "app/manager/TipMessageController.h"

using namespace game;

TEST_F(Frame, ToastsStackAboveTheNewestAndGoAfterTwoSeconds) {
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
    frames(35);
    EXPECT_EQ(toasts(), 1u);
    frames(30);
    EXPECT_EQ(toasts(), 0u);
}
