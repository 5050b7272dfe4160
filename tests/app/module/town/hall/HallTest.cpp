/*
 * Plays the hall with raw touches as well as taps, to check which spots open a screen and which
 * don't. The second test follows the gate's zoom by the clock, adding up the waits since the gate
 * was touched, so a wait added to a helper would shift its expectations.
 */
#include "app/Play.h"
#include "app/module/social/marriage/Options.h"
#include "app/module/town/hall/HallController.h"
#include "app/module/town/hall/InHall.h"
#include "engine/scene/Touches.h"
#include "engine/ui/ScrollView.h"

namespace game::hall {
namespace {

using namespace engine;

class Hall : public InHall<Play> {
protected:
    // Presses, moves by the given way and lifts there; an empty way is a tap on the spot. Ends
    // with a second's wait, which the gate test counts.
    static void touch(Vec2 point, Vec2 way) {
        touches::began(0, point);
        touches::moved(0, point + way);
        touches::ended(0, point + way);
        wait(1s);
    }
    // At the right end the content is pushed as far left as it goes, so its x offset is the least
    // allowed.
    static bool atRightEnd() {
        const auto& picture = node<ScrollView>("sv");
        return picture.offset().x == picture.leastOffset().x;
    }
};

TEST_F(Hall, OnlyATapInsideABuildingsOutlineOpensIt) {
    enterAt(30);
    open(HALL);
    tapAt(middleOf(SCENERY));
    tapAt(node("node_4").toScreen({10, 330}));  // the sky beside its roof
    // Ten points sideways make this a drag, which opens nothing. Below, 9 sideways and 60 upwards
    // still count as a tap, so only the sideways way matters here.
    touch(middleOf(COLLECTION), {-10, 0});
    touches::began(0, middleOf(ACHIEVEMENTS));
    EXPECT_EQ(node("node_4.img").scaleX(), 1.05);
    touches::cancelAll();
    EXPECT_EQ(node("node_4.img").scaleX(), 1);
    tapAt({600, 620});
    EXPECT_FALSE(shows(ACHI_MAIN) || shows(CARD_MAIN));

    touch(middleOf(COLLECTION), {-9, 60});
    EXPECT_TRUE(shows(CARD_MAIN));
    back();
    tapAt(middleOf(ACHIEVEMENTS));
    EXPECT_TRUE(shows(ACHI_MAIN));
    back();
    tapAt(node("node_7.plaque").screenRect().centre());
    EXPECT_TRUE(shows(CARD_MAIN));
    back();

    tap("btn_marriage");
    EXPECT_TRUE(shows(marriage::MARRIAGE_MAIN));
    back();
    drag("sv", {300, 0});
    EXPECT_FALSE(atRightEnd());
    tap("Hall.close");
    open(HALL);
    EXPECT_TRUE(atRightEnd());
}

TEST_F(Hall, TheGateZoomsIntoTheGardenWhichLeadsBack) {
    enterAt(30);
    open(HALL);
    const Vec2 library = middleOf(COLLECTION);
    touch(middleOf(GATE), {});
    touch(library, {});
    // Both touches fall within the zoom and must do nothing. The waits so far are 1 + 1 + 0.2
    // seconds, with the hall still up; at 2.4 the garden has replaced it.
    touches::began(0, node("close").screenRect().centre());
    touches::ended(0, node("close").screenRect().centre());
    wait(0.2s);
    EXPECT_TRUE(shows(HALL));
    EXPECT_FALSE(shows(CARD_MAIN) || shows(GARDEN));
    wait(0.2s);
    EXPECT_TRUE(shows(GARDEN));
    EXPECT_FALSE(shows(HALL));

    tap("Garden.btn_close");
    tapAt(middleOf(COLLECTION));
    EXPECT_TRUE(shows(CARD_MAIN));
    back();
    tapAt(middleOf(GATE));
    wait(3s);
    EXPECT_TRUE(shows(GARDEN));
    back();
    EXPECT_FALSE(shows(GARDEN) || shows(HALL));

    open(HALL);
    tapAt(middleOf(GATE));
    // Unlike the close button, back() does work during the zoom. The three seconds outlast the
    // zoom, to show that no garden opens afterwards.
    back();
    wait(3s);
    EXPECT_FALSE(shows(GARDEN) || shows(HALL));
}

}  // namespace
}  // namespace game::hall
