/*
 * Opens small screens next to a sprite and checks where they stand, that a second request doesn't
 * open a second one, and that they leave when hidden or when their sprite goes. The screens are
 * simple controllers registered by name, and one of them keeps the options it was opened with for
 * the test to read. Closing and opening take effect over frames, so the tests run some before they
 * look.
 */
#include "app/extension/Ex.h"
#include "app/frame/Frame.h"
#include "app/manager/CallOut.h"
#include "app/manager/GainPetUtil.h"
#include "app/module/common/Options.h"
#include "app/module/goods/summon/Options.h"

using namespace game;
using namespace engine;

namespace {

struct MaskScreen : Controller {
    // Runs the callback from its options as soon as it opens, so nothing has to wait for a flash
    // to end.
    void init() override { arguments(summon::SUMMON_MASK).cb(); }
};
struct CardScreen : Controller {
    void init() override { shown = arguments(summon::SUMMON_SHOW_CARD); }
    // Static, so the test can read it without finding the screen; it holds the options of the last
    // card opened.
    static inline summon::ShowCardOptions shown;
};
const Screens callOutScreens{
    {.name = common::ORUN_TIP, .path = "test.OrunTip", .make = screen<Controller>},
    {.name = summon::SUMMON_MASK, .path = "test.SummonMask", .make = screen<MaskScreen>},
    {.name = summon::SUMMON_SHOW_CARD, .path = "test.SummonShowCard", .make = screen<CardScreen>},
};

/// What opens beside a widget, or out of it.
class CallOuts : public Frame {
protected:
    CallOuts() { director().scene()->add(node); }

    const ex::Ptr<Sprite> node = ex::sprite(op().size(100, 50).pos(300, 200));
};

}  // namespace

TEST_F(CallOuts, ACallOutStandsWhereThereIsRoom) {
    using ex::CallOut;
    const Rect high{100, 540, 80, 40}, corner{10, 10, 40, 40};
    // The gap is 20: 540 - 20 - half of 120 gives 460. Above, the tip would reach 580 + 20 + 120 =
    // 720, so AUTO goes down too; at height 40 it ends at exactly 640 and may stay above.
    EXPECT_EQ(CallOut::place(high, {240, 120}, CallOut::DOWN), (Vec2{140, 460}));
    EXPECT_EQ(CallOut::place(high, {240, 120}, CallOut::AUTO), (Vec2{140, 460}));
    EXPECT_EQ(CallOut::place(high, {240, 40}, CallOut::AUTO), (Vec2{140, 620})) << "up to the edge";
    EXPECT_EQ(CallOut::place(corner, {200, 40}, CallOut::HORIZONTAL), (Vec2{170, 30}));
    // To the right it would end at 50 + 20 + 1100 = 1170, and to the left there is no room either.
    // A fixed side, as in the next case, is taken even if it leads off the screen.
    EXPECT_EQ(CallOut::place(corner, {1100, 40}, CallOut::HORIZONTAL), std::nullopt);
    EXPECT_EQ(CallOut::place(corner, {200, 40}, CallOut::LEFT), (Vec2{-110, 30}));
}

TEST_F(CallOuts, ACallOutIsOpenOnceUntilItIsHidden) {
    expectLogged("no screen is called no such screen");
    using ex::CallOut;
    Controller* const tip = CallOut::show(*node, "OrunTip", {.size = Size{200, 40}}, CallOut::DOWN);
    ASSERT_TRUE(tip);
    // From the sprite's middle: half its height, the gap, then half the tip's height, which makes
    // 135.
    EXPECT_EQ(tip->view().screenRect().centre(), (Vec2{300, 200 - 25 - 20 - 20}));
    EXPECT_EQ(CallOut::show(*node, "OrunTip"), tip);
    CallOut::hide("OrunTip");
    frames(2);
    EXPECT_EQ(CallOut::has("OrunTip"), nullptr);
    EXPECT_FALSE(game.checkUIExist(common::ORUN_TIP));
    EXPECT_EQ(CallOut::show(*node, "no such screen"), nullptr);
    CallOut::hide("no such screen");
}

TEST_F(CallOuts, ACallOutGoesWithItsButton) {
    ASSERT_TRUE(ex::CallOut::show(*node, "OrunTip"));
    // Nobody calls hide here; the tip has to notice by itself that its sprite has gone.
    node->remove();
    frames(3);
    EXPECT_FALSE(game.checkUIExist(common::ORUN_TIP));
}

TEST_F(CallOuts, AGainedHeroComesOutOfAWhiteFlash) {
    showGainPetEffect(14000002, *node);
    frames(2);
    EXPECT_TRUE(game.checkUIExist(summon::SUMMON_MASK));
    EXPECT_EQ(CardScreen::shown.id, 14000002);
    EXPECT_FALSE(CardScreen::shown.exchanged);
}
