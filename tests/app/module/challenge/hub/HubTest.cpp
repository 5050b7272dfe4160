/*
 * Turns the dial of six stations by buttons, drags and flings, and checks where it rests, which
 * station opens and what a lock or a guide forbids. Directions are compared as exact numbers: the
 * tower rests at 105.5 and the sixth station at 404. A tap in the middle zooms into the station in
 * front, so tests wait for rests() before they tap there.
 */
#include "app/config/Function.h"
#include "app/config/FunctionIds.h"
#include "app/config/table/Tables.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/challenge/Challenges.h"
#include "app/module/challenge/hub/Stations.h"
#include "engine/debug/Fingers.h"

namespace game::challenge {
namespace {

using engine::Vec2;

class Hub : public InHub<Play> {
protected:
    /// Slowly, and with a halt before letting go, so that the dial doesn't coast.
    static void turn(double points) {
        // Starts near the edge it moves away from, which leaves room for a long drag.
        Vec2 at{points > 0 ? 20.0 : 1110.0, 300};
        engine::fingers::press(at);
        // The first step of 11 only makes the touch a drag; the second is the one that turns the
        // dial.
        for (const double step : {points > 0 ? 11.0 : -11.0, points}) {
            engine::fingers::move(at += {step, 0});
            frames(3);
        }
        // Read before letting go, because the dial then swings to the nearest station.
        turned = panorama().dir();
        engine::fingers::release();
    }
    static inline double turned = 0;
};

TEST_F(Hub, OpensOnTheTowerAndTurnsByButtonsAndDrags) {
    enterAt(50);
    openHub();
    EXPECT_EQ(panorama().dir(), 105.5);
    EXPECT_EQ(text("title.txt"), ixo.text("challenge.tower_title"));
    EXPECT_TRUE(hub().guide().getGuideStatus(GuideStatus::PVE_MENU_POS_1));
    EXPECT_TRUE(shows("light_1"));

    // A point turns the dial by 0.2, so 100 points take 105.5 to 85.5. That is still nearest to
    // the tower, and the dial swings back.
    turn(100);
    EXPECT_DOUBLE_EQ(turned, 85.5) << "what it takes to begin a drag doesn't turn the dial";
    ASSERT_TRUE(rests());
    EXPECT_EQ(panorama().dir(), 105.5);

    // 180 points take 36 from 105.5, which leaves 69.5. The dial counts this a full turn higher,
    // as 429.5, and settles at 404.
    turn(180);
    EXPECT_DOUBLE_EQ(turned, 429.5) << "across the seam";
    ASSERT_TRUE(rests());
    EXPECT_EQ(panorama().dir(), 404);
    EXPECT_TRUE(hub().guide().getGuideStatus(GuideStatus::PVE_MENU_POS_6));

    tap("btn_pt_2");
    ASSERT_TRUE(rests());
    EXPECT_EQ(text("des.txt"), ixo.text("challenge.trials_note"));
    EXPECT_FALSE(node("btn_pt_2").bright());
    EXPECT_FALSE(shows("light_1"));

    // Unlike turn(), this lets go without a halt, so the dial still has speed.
    engine::fingers::drag(Vec2{600, 300}, Vec2{480, 300}, 0.1);
    ASSERT_TRUE(rests());
    EXPECT_GT(panorama().dir(), 165) << "flung, it coasts on";
}

TEST_F(Hub, EachStationStandsInTheMiddleAndOpensItsScreen) {
    enterAt(90);
    openHub();
    for (int station = 1; station <= 6; ++station) {
        // Stations count from 1, as on the buttons, while STATIONS and the lights count from 0.
        visit(station, std::string(STATIONS[size_t(station - 1)].ui));
        back();
        EXPECT_EQ(hub().status(), Status::FREE);
        EXPECT_EQ(node("PveMenu.content").scaleX(), 1);
        EXPECT_FALSE(panorama().lightInView(station - 1).visible());
    }
}

TEST_F(Hub, IsLockedBelowLevelThirteen) {
    enterAt(12);
    ixo.game->openScene(PVE_MENU);
    frames(10);
    EXPECT_TRUE(says(ixo.string(ixo.data->get<FunctionRow>(MODULE_ID::challenges).Lock_Tip)));
    // Raised on the client alone, which is where the lock is checked.
    ixo.user->leader.level = 13;
    openHub();
}

TEST_F(Hub, ALockedStationSaysWhyAndASecondTapSkipsTheZoom) {
    // Takes the place of the tower's entry and counts how often it is opened.
    const StandIn towers(tower::TOWER_ENTRY);
    enterAt(15);
    openHub();
    tap("btn_pt_2");
    ASSERT_TRUE(rests());
    tapAt({568, 300});
    EXPECT_TRUE(says(ixo.module->checkOpen(MODULE_ID::pve_2_trial).tip));
    ASSERT_TRUE(rests());

    tap("btn_pt_1");
    ASSERT_TRUE(rests());
    tapAt({568, 300});
    ASSERT_EQ(hub().status(), Status::LOCKED);
    // During the zoom back does nothing, while a second tap opens the station at once.
    back();
    EXPECT_EQ(hub().status(), Status::LOCKED);
    tapAt({568, 300});
    EXPECT_EQ(towers.openings.size(), 1u);
    // Long enough for the zoom to have ended by itself, which must not open the station a second
    // time.
    wait(3s);
    EXPECT_EQ(towers.openings.size(), 1u);

    back();
    tap("btn_close");
    EXPECT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }));
}

TEST_F(Hub, AGuideHoldsTheDialUntilAStationIsEntered) {
    enterAt(50);
    // The tag has to be set before the hub opens. A drag then leaves the dial at 105.5, and only
    // the guide's own button turns it.
    ixo.game->setGuideTag("pve_menu");
    openHub();
    turn(100);
    EXPECT_EQ(turned, 105.5);
    tap(*hub().getGuideButton("btn_6").button);
    ASSERT_TRUE(rests());
    const engine::Node& light = *hub().getGuideButton("boss").button;
    EXPECT_TRUE(light.shown() && light.containsScreenPoint({568, 320}));
    EXPECT_FALSE(hub().getGuideButton("").button);

    int called = 0;
    hub().guide().setGuideCallback([&] { ++called; });
    visit(6, "PveWorldBoss");
    // Entering the station calls the guide back once and frees the dial: the next drag takes 404
    // to 384.
    EXPECT_EQ(called, 1);
    back();
    turn(100);
    EXPECT_DOUBLE_EQ(turned, 384);
}

}  // namespace
}  // namespace game::challenge
