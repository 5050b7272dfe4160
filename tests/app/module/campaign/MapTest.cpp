/*
 * Walks the campaign map through its three levels, the world, a chapter and an area, and checks
 * what is open, what is shown and where each way out leads. A test prepares the server's role, by
 * level or by the stage that comes next, opens the map at some place and waits for its movement to
 * end before it looks or taps again. Guide buttons and guide statuses are checked along the way,
 * since the tutorial depends on them. Some tests change the player's state while the map is open,
 * to see when it takes notice.
 */
#include "app/BuildConfig.h"
#include "app/Guided.h"
#include "app/events/StoryEvents.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/story/EventListData.h"
#include "app/model/story/GuideListData.h"
#include "app/module/campaign/OnMap.h"
#include "app/module/developer/panel/DeveloperCommands.h"
#include "app/module/town/main/InTown.h"
#include "engine/ui/Bar.h"
#include "engine/ui/CheckBox.h"
#include "proto/pve.pb.h"

namespace game::campaign {
namespace {

using engine::Vec2;

class Map : public OnMap<InTown<>> {
protected:
    static bool reached(GuideStatus status) { return map().guide().getGuideStatus(status); }
    static bool isGrey(const char* path) { return node(path).effect() == engine::Effect::Grey; }
};

TEST_F(Map, TapsLeadFromTheWorldIntoAnAreaAndBackOut) {
    enterAt(13);
    std::vector<AreaPlace> exits;
    ixo.game->openScene(PVE, {.onClose = [&](int chapter, int64_t area) {
                            // The callback gives the chapter first, but an AreaPlace is the area
                            // and then the chapter, so the two change places here.
                            exits.push_back({area, chapter});
                        }});
    awaitMap();
    // An area of 0 means that none is chosen: the map stands at the world and merely has chapter 3
    // in focus.
    EXPECT_EQ(map().getFocusIdx(), (AreaPlace{0, 3}));
    EXPECT_TRUE(map().guideReady());
    EXPECT_FALSE(shows("goldTxt"));
    EXPECT_EQ(map().getGuideButton("chapter_4_btn").button, nullptr);

    tapAt(node("map.2").toScreen({370, 125}));
    awaitMap();
    EXPECT_EQ(text("chapter.lab"), "Thistledown");
    EXPECT_TRUE(reached(GuideStatus::PVE_AREA_READY));
    EXPECT_FALSE(shows("Pve.mask"));

    int guidedSteps = 0;
    // Counts how often the guide hears of the tap on the area. It has to be once, although the
    // zoom that follows takes many frames.
    map().guide().setGuideCallback([&] { ++guidedSteps; });
    tap(guided("area_2_2_btn"));
    EXPECT_TRUE(map().moving());
    awaitMap();
    EXPECT_EQ(guidedSteps, 1);
    EXPECT_EQ(text("lab_area"), "Mill Hill");
    EXPECT_TRUE(shows("goldTxt"));
    EXPECT_FALSE(shows("map"));
    // All three have to be reached on arrival in the area, since a guide may wait for any one of
    // them.
    for (const GuideStatus status :
         {GuideStatus::PVE_LEVEL_READY, GuideStatus::PVE_POINT_READY, GuideStatus::PVE_RUINS_OPEN})
        EXPECT_TRUE(reached(status));
    tap("ui_area.bottom_pannel.btn_camp");

    tap(guided("close"));
    awaitMap();
    EXPECT_FALSE(shows("lab_area"));
    tap("ui_chapter.top_pannel.btn_close");
    awaitMap();
    tap(guided("chapter_3_btn"));
    awaitMap();
    EXPECT_TRUE(says("The Honey Diggings"));
    EXPECT_FALSE(says("Queen's Terrace"));
    tap("ui_chapter.top_pannel.btn_close");
    awaitMap();
    tap("ui_map.top_pannel.btn_close");
    // The way to the camp reports the area it was left from, while the cross at the world level
    // reports no place at all.
    EXPECT_EQ(exits, (std::vector<AreaPlace>{{MILL_HILL, 2}, {0, 0}}));
}

TEST_F(Map, NeitherADragNorAnIsleBeyondThePlayersWayZooms) {
    enterAt(7);
    openMap();
    const Vec2 before = node("map.2").screenRect().centre();
    drag("map.2", {-60, 0}, 1s);
    awaitMap();
    // The isle has followed the finger by at least 30 of the 60, and the map has stayed at the
    // same level, so a drag isn't taken for a tap.
    EXPECT_LT(node("map.2").screenRect().centre().x, before.x - 30);
    tap("map.3");
    awaitMap();
    EXPECT_EQ(map().mapLevel(), PveController::MAP);
    EXPECT_TRUE(shows("Pve.mask"));

    tap("map.2");
    tapAt({700, 300});  // lost in the zoom
    awaitMap();
    EXPECT_EQ(map().mapLevel(), PveController::CHAPTER);
}

TEST_F(Map, AnOpeningGoesAsFarAsItsPlaceExists) {
    enterAt(13);
    // Chapter 17 can't be opened, so the map stays at the world. With chapter 3 the chapter is
    // there but FERRY_ROAD isn't in it, so the opening stops one level further in.
    openMap(17, FERRY_ROAD);
    EXPECT_EQ(map().mapLevel(), PveController::MAP);
    openMap(3, FERRY_ROAD);
    EXPECT_EQ(map().mapLevel(), PveController::CHAPTER);
    EXPECT_EQ(map().getFocusIdx(), (AreaPlace{0, 3}));
}

TEST_F(Map, ArrowsAndSwipesStepThroughTheAreasThatAreReached) {
    enterBefore(50050001, 12);  // its area opens at 13
    openMap(2, FERRY_ROAD);
    // The swipe begins on a stage's button on purpose: it must turn to the next area and not open
    // that stage.
    drag(guided("level_3_btn"), {-260, 0});
    awaitMap();
    EXPECT_EQ(map().getFocusIdx(), (AreaPlace{MILL_HILL, 2}));
    EXPECT_FALSE(shows(PVE_LEVEL));
    tap("right_pannel.next");
    awaitMap();
    EXPECT_EQ(map().getFocusIdx(), (AreaPlace{GOATFOOT_PASS, 3}));
    // The area that was left has to be gone after the move, or the pages would pile up with each
    // step.
    EXPECT_EQ(node("Pve").get("area").children().size(), 1u);
    EXPECT_TRUE(isGrey("right_pannel.next"));
    // A grey arrow still takes the tap, because the player is to learn which level is needed.
    tap("right_pannel.next");
    EXPECT_TRUE(says("The road goes on at leader level 13."));

    // Four steps back cross a chapter's border and end at the first area of chapter 1, where the
    // arrow back turns grey.
    for (int i = 0; i < 4; ++i) {
        tap("left_pannel.last");
        awaitMap();
    }
    EXPECT_EQ(map().getFocusIdx(), (AreaPlace{80010001, 1}));
    EXPECT_TRUE(isGrey("left_pannel.last"));
    EXPECT_FALSE(shows("lab_stars"));
    tap(guided("close"));
    awaitMap();
    EXPECT_EQ(text("chapter.lab"), "Willowmere");
}

TEST_F(Map, AnIsleIsBrightOnceItsLampBurnsAgain) {
    enterAt(13);
    openMap();
    const auto isle = [](const char* number) { return node(number).describe(); };
    EXPECT_EQ(isle("1"), "View/Map/isle_1.png") << "the harbour's lantern comes back last";
    EXPECT_EQ(isle("2"), "View/Map/isle_lit_2.png");
    EXPECT_EQ(isle("3"), "View/Map/isle_3.png");
}

TEST_F(Map, ALevelThatOpensTheNextChapterShowsOnTheNextWayOutToTheWorld) {
    enterBefore(50070001, 15);
    openMap();
    const engine::Node& mist = node("Pve").get("container").get("map.4.mist");
    ASSERT_TRUE(mist.visible());
    // The player rises from 15 to 16 with the world already open. Mist and guide button have to
    // stay as they were until the player has been in a chapter and comes out again.
    developer::gm_levelUp(1);
    settle();
    back();
    EXPECT_TRUE(mist.visible());
    EXPECT_FALSE(map().getGuideButton("chapter_4_btn").button);
    tap(guided("chapter_3_btn"));
    awaitMap();
    tap("ui_chapter.top_pannel.btn_close");
    awaitMap();
    EXPECT_FALSE(mist.visible());
    EXPECT_TRUE(map().getGuideButton("chapter_4_btn").button);
}

TEST_F(Map, AnAreaShowsTheStagesReachedWithTheirStarsAndChests) {
    enterBefore(50030005, 7, [](server::Role& role) {
        // The second stage is set to two stars, so its third box must be empty. The reward at 10
        // is marked as taken, which is why the first chest is grey later and the second isn't.
        server::findStage(role, 50030002)->set_star(2);
        server::openArea(role, role.tables().get<FortressRow>(MILL_HILL)).add_phase_reward(10);
    });
    openMap(2, MILL_HILL);
    EXPECT_TRUE(guided("level_5_btn").shown());
    EXPECT_FALSE(guided("level_6_btn").shown());
    EXPECT_TRUE(node<engine::CheckBox>("2.content.icon.star_2").selected());
    EXPECT_FALSE(node<engine::CheckBox>("2.content.icon.star_3").selected());
    // The arrow points at the newest stage. The fourth is already passed and has none, the fifth
    // has one.
    EXPECT_TRUE(node("4.content.boss.arrow").children().empty());
    EXPECT_FALSE(node("5.content.icon.arrow").children().empty());
    EXPECT_EQ(text("lab_stars"), "17/40");
    // 17 of 40 stars make 42.5 percent.
    EXPECT_EQ(node<engine::Bar>("pcs_star").percent(), 42.5);
    EXPECT_EQ(node("box3").position().x, 468.75);
    EXPECT_TRUE(isGrey("box1.chest"));
    EXPECT_FALSE(isGrey("box2.chest"));

    tap(guided("level_4_btn"));
    EXPECT_TRUE(shows(PVE_BOSS_LEVEL));
    tap("PveBossLevel.btn_close");
    tap("right_pannel.next");
    EXPECT_TRUE(says("Not open yet"));
}

TEST_F(Map, ATalkComesBeforeAStageThatWasNeverPassed) {
    enterAt(7);
    openMap(2, MILL_HILL);
    tap(guided("level_1_btn"));
    EXPECT_FALSE(shows(PVE_LEVEL));
    hearTalk();
    EXPECT_TRUE(shows(PVE_LEVEL));

    // The stages of this earlier area have been passed, so the same tap opens the window straight
    // away, without a talk.
    openMap(2, FERRY_ROAD);
    tap(guided("level_1_btn"));
    EXPECT_TRUE(shows(PVE_LEVEL));
}

TEST_F(Map, AStoryThatWaitsCallsThePlayerToTown) {
    enterBeforeThistledown();
    player().campsite = THISTLEDOWN;
    ixo.user->events.processes = {{.id = THISTLEDOWN_ARRIVAL}};
    bool loaded = false;
    const PveOptions opening{1, 80010001, {}, [&] { loaded = true; }};
    ixo.user->guide.current =
        GuideRecord{.id = GUIDE_ID::STAR_CHEST};  // that to the chest goes first
    ixo.game->openScene(PVE, opening);
    awaitMap();
    // Reads the flag and clears it in one go, so that the same options can show below whether they
    // are called a second time.
    EXPECT_TRUE(std::exchange(loaded, false));

    ixo.user->guide.current.reset();
    // With the guide out of the way the waiting story takes the player to town, and the opening's
    // callback must not be called.
    ixo.game->openScene(PVE, opening);
    awaitMap();
    hearTalk();
    EXPECT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }));
    EXPECT_FALSE(loaded);
}

TEST_F(Map, AStageThatWaitsForAStoryIsOpenOnlyWithoutTheTutorial) {
    enterAt(35);
    ixo.user->events = {};
    // Without the tutorial the stage opens after its talk. With it, the same tap ends in town, at
    // the camp of the area that the story waits for.
    build.GUIDE_SWITCH = false;
    openMap(6, 80060001);
    tap(guided("level_1_btn"));
    hearTalk();
    tap("PveLevel.btn_close");

    build.GUIDE_SWITCH = true;
    tap(guided("level_1_btn"));
    hearTalk();
    EXPECT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }));
    EXPECT_EQ(player().campsite, 70060001);
}

TEST_F(Map, TheNewStagePopsInUnlessItBeginsAnArea) {
    enterBefore(50030003, 7);
    ixo.user->pve.passNew = true;
    ixo.game->openScene(PVE, {2, MILL_HILL});
    // The times below count from the moment the loading screen is gone, so a slow load can't eat
    // into them.
    ASSERT_TRUE(until([] { return shows("lab_area") && !shows(common::LOADING); }));
    // The mark is used up by the opening, so the stage won't pop in a second time.
    EXPECT_FALSE(ixo.user->pve.passNew);
    wait(0.9s);
    // After 0.9 seconds the stage is still shrunk to nothing and the guide has to wait; by 1.3 it
    // has its full size and may be pointed at.
    EXPECT_EQ(guided("level_3_btn").parent()->get("content").scaleX(), 0);
    EXPECT_FALSE(reached(GuideStatus::PVE_POINT_READY));
    wait(0.4s);
    EXPECT_EQ(node("3.content").scaleX(), 1);
    EXPECT_TRUE(reached(GuideStatus::PVE_POINT_READY));

    enterAgain([](server::Role& role) { server::raise(role, 11); });
    ixo.user->pve.passNew = true;
    openMap(3, GOATFOOT_PASS);
    wait(1s);
    // The first stage of an area is there at full size from the start, and no point is reported as
    // ready for it.
    EXPECT_EQ(node("1.content").scaleX(), 1);
    EXPECT_FALSE(reached(GuideStatus::PVE_POINT_READY));
}

TEST_F(Map, ARuinIsAnnouncedOnceAndTheMapGoesThere) {
    enterBefore(50030006, 7);
    openMap(2, MILL_HILL);
    tap(guided("ruins1"));
    EXPECT_TRUE(says("Not yet"));
    tap("btn_close_x");

    enterAgain([](server::Role& role) { server::setLevel(role, 8); });
    ixo.user->guide.current = GuideRecord{.id = 1};
    openMap(2, FERRY_ROAD);
    hearTalk();
    ixo.user->guide.current.reset();
    awaitMap();
    // The map was opened at FERRY_ROAD but comes to rest where the ruin is.
    EXPECT_EQ(map().getFocusIdx().area, MILL_HILL);
    EXPECT_EQ(lastAsked<pb::PVERelicEnterReq>("pve.ruins.enter").step(), 1);
    EXPECT_EQ(text("bubble.stars"), "0");

    // A refused entry leaves the window closed and isn't remembered as done, so the next tap asks
    // again.
    refuse("pve.ruins.enter");
    tap(guided("ruins1"));
    EXPECT_FALSE(shows(PVE_RUIN_LEVEL));
    dismissRefusal();
    for (int visit = 0; visit < 2; ++visit) {
        tap(guided("ruins1"));
        tap("PveRuinLevel.btn_close");
    }
    // One request for the announcement, one refused and one granted. The second visit asks for
    // nothing more.
    EXPECT_EQ(timesAsked("pve.ruins.enter"), 3);
    EXPECT_EQ(timesAsked("pve.ruins.get"), 0);
}

class GuidedMap : public Guided<OnMap<InTown<>>> {};

TEST_F(GuidedMap, TheFirstRuinSpeaksThoughAGuideLeadsIntoIt) {
    enterBefore(50030006, 7);
    enterAgain([](server::Role& role) { server::setLevel(role, 8); });
    beginGuide(GUIDE_ID::RUIN);
    openMap(2, MILL_HILL);
    wait(1s);
    ASSERT_TRUE(shows(TALK));
    picture("ruin_speaks");
    hearTalk();
    // The same request serves both steps: the talk reports the ruin as announced, and following
    // the guide into it reports it as entered.
    EXPECT_EQ(lastAsked<pb::PVERelicEnterReq>("pve.ruins.enter").step(), RUIN_ANNOUNCED);
    followGuide(GUIDE_ID::RUIN);
    EXPECT_EQ(lastAsked<pb::PVERelicEnterReq>("pve.ruins.enter").step(), RUIN_ENTERED);
    EXPECT_TRUE(shows(PVE_RUIN_LEVEL));
}

TEST_F(Map, TheCrossesLeadOutStepByStepAndAtLastToTown) {
    enterBefore(50030006, 7);
    openMap(2, MILL_HILL);
    // One cross leads one level out. The third, at the world, leaves for the town, since popTop
    // won't close a scene.
    for (const auto level : {PveController::CHAPTER, PveController::MAP}) {
        tap("btn_close");
        awaitMap();
        EXPECT_EQ(map().mapLevel(), level);
    }
    EXPECT_FALSE(ixo.game->popTop()) << "a scene stays";
    tap("btn_close");
    EXPECT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }));
}

TEST_F(Map, TheRuinsAreFetchedAgainOnANewDay) {
    // The player comes in with the day's five passes used up, so "0/5" is what is left.
    enterWithRuin({5, 5, 5, 5}, 5);
    ixo.center->inGame = true;
    open(PVE_RUIN_LEVEL, {.id = RUIN});
    EXPECT_EQ(text("lab_times"), "0/5");
    // Goes to midnight; the 7 seconds after it give the map time to fetch the new day's numbers.
    skipTo("00:00");
    wait(7s);
    EXPECT_EQ(text("lab_times"), "5/5");
    EXPECT_TRUE(shows("btn_battle"));
    openMap(2, MILL_HILL);
    EXPECT_TRUE(shows("perfect"));
    // The passes of the day start again at 0, while the perfect mark earned before remains.
    EXPECT_EQ(ixo.user->pve.getRuinLevel(RUIN_STAGE)->today_pass_num, 0);

    player().ruinsOpen = false;
    openMap(2, MILL_HILL);
    EXPECT_EQ(map().getGuideButton("ruins1").button, nullptr);
    EXPECT_FALSE(reached(GuideStatus::PVE_RUINS_OPEN));
}

/// With PICTURES, the way to look at them all.
TEST_F(Map, EveryChapterAndEveryAreaHasItsPicture) {
    // The level is set so high that it holds back none of the chapters or areas visited below.
    enterBefore(50670010, 100);
    openMap();
    for (int chapter = 1; chapter <= MAX_CHAPTER; ++chapter) {
        tap(guided("chapter_" + std::to_string(chapter) + "_btn"));
        awaitMap();
        picture("chapter" + std::to_string(chapter));
        tap("ui_chapter.top_pannel.btn_close");
        awaitMap();
        picture("world" + std::to_string(chapter));
    }
    openMap(1, 80010001);
    for (const FortressRow& area : ixo.data->all<FortressRow>()) {
        // The arrow has to step through the areas in the order of the table. If one is skipped or
        // out of place, the test stops here, since the later pictures would carry wrong names.
        ASSERT_EQ(map().getFocusIdx().area, area.ID);
        // The button of the last stage is shown just when the whole area is open.
        EXPECT_TRUE(guided("level_" + std::to_string(area.STAGE_LIST.size()) + "_btn").shown());
        picture("area" + std::to_string(area.ID));
        tap("right_pannel.next");
        frames(10);
    }
}

}  // namespace
}  // namespace game::campaign
