/*
 * Plays the town scene as a whole: walking, camera, party, exit, stories told on arrival, screens
 * that wait for the player, and the prologue. Tests either roam as a role that is free to walk, or
 * enter as one whose story starts on the first visit. They then change the shared story flags, the
 * leader's data or the clock and watch the scene react over time. Several changes of data take
 * effect through an event, so the data must be set before the event is posted. The sums of
 * positions rest on a road 2400 wide and a screen of 1136, half of which is 568.
 */
#include "app/StandIn.h"
#include "app/config/table/Tables.h"
#include "app/config/town/Camp.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/events/TownEvents.h"
#include "app/manager/SceneManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/GameSettings.h"
#include "app/model/challenge/GroupBattleData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/story/EventListData.h"
#include "app/module/activity/Options.h"
#include "app/module/campaign/Options.h"
#include "app/module/challenge/hunting/Options.h"
#include "app/module/social/chat/Options.h"
#include "app/module/town/main/InTown.h"
#include "app/module/town/main/menu/MenuUIController.h"
#include "app/services/town/MainService.h"
#include "engine/debug/Fingers.h"
#include "engine/files/Files.h"
#include "engine/platform/Platform.h"

using namespace game;
using namespace engine;

namespace {

constexpr int64_t KNIGHT = 11000001, GUEST = 19010003, POSTMAN = 60020010;

class Town : public InTown<> {
protected:
    /// Free to walk, with so many pets behind.
    void roam(size_t followers = 0) {
        enterAt(9);
        // The party is chosen before the visit, so the scene finds it complete on arrival.
        follow(followers);
        visit();
    }
    static int64_t pet(size_t number) { return ixo.user->pets.list[number].id; }
    static void follow(size_t count) {
        // The list is rebuilt from the first pets owned, so the role must own at least that many.
        // The scene learns of it through the event, which has to come after the list is filled.
        ixo.user->leader.followpets.clear();
        for (size_t i = 0; i < count; ++i) ixo.user->leader.followpets.push_back(pet(i));
        ixo.evt->post(MAIN_CHANGE_FOLLOW_PETS);
    }
    /// Puts a finger above a place of the road for a moment.
    static void touchRoad(double x, double screenY = 200) {
        // A place on the road becomes one on the screen by taking off the camera's position: with
        // the camera at 1264, road 1500 is screen 236. The finger stays down for a sixtieth of a
        // second.
        fingers::hold(Vec2{x - camera(), screenY}, 1 / 60.0);
    }
    static bool menuShows() { return scene().menu()->view().visible(); }
    static double zoom() { return scene().node().get("sceneNode").scaleX(); }
};

}  // namespace

// The road layer holds the leader, his two pets and the campsite's own people, hence 3 plus the
// size of the NPC list.
TEST_F(Town, EveryCampsiteHasItsMapItsArtAndItsPeople) {
    enterRich();
    follow(2);
    for (const CampRow& camp : ixo.data->all<CampRow>()) {
        visit(camp.ID);
        EXPECT_EQ(scene().roadLayer().children().size(), 3 + camp.NPC.size()) << camp.ID;
        EXPECT_EQ(scene().mapLayer(2).children().at(0)->width(), 2400) << camp.ID;
        picture(std::to_string(camp.ID));
    }
}

TEST_F(Town, AFreeLeaderStartsNearTheExitAndTheArrowLeadsHimIntoTheCampaign) {
    roam(2);
    EXPECT_TRUE(ixo.center->inGame && ixo.user->groupbattle.allowShowed && menuShows());
    EXPECT_EQ(leader().position(), (Vec2{2100, 120}));
    // Centred on the leader the camera would be at 2100 - 568 = 1532, but it stops at the end of
    // the road, 1264.
    EXPECT_EQ(camera(), 2400 - 1136);
    EXPECT_EQ(scene().menu()->getGuideButton("go_btn").button, &node("go_btn"));
    tap("go_btn");
    ASSERT_TRUE(until([] { return ixo.game->inScene(campaign::PVE); }));
    EXPECT_FALSE(story().incampsite || ixo.user->groupbattle.allowShowed);
}

TEST_F(Town, AFingerOnTheRoadLeadsTheLeaderAndTheCameraKeepsHimInTheMiddle) {
    roam();
    // Two of these touch too high or too low on the screen, and the third is only 50 away from the
    // leader at 2100. None of them may set him walking.
    for (const Vec2 idle : {Vec2{1500, 50}, {1500, 420}, {2050, 200}}) {
        touchRoad(idle.x, idle.y);
        EXPECT_FALSE(leader().moving()) << idle.x << ", " << idle.y;
    }
    touchRoad(1500);
    EXPECT_TRUE(leader().touchmove);
    wait(3s);
    EXPECT_NEAR(leader().x(), 1500, 1);
    EXPECT_NEAR(camera(), leader().x() - 568, 0.01);

    // The finger stays left of the screen's middle while the camera follows, so the leader never
    // reaches it and keeps walking. The lock set meanwhile only keeps later touches from starting
    // a walk, as the last lines show.
    fingers::press(Vec2{300, 200});
    story().lockMasterMove = true;
    wait(2s);
    fingers::release();
    EXPECT_LT(leader().x(), 950) << "a lock doesn't end a touch";
    wait(2s);
    touchRoad(leader().x() + 300);
    EXPECT_FALSE(leader().moving());
}

// A message box leaves the walk alone. Asking for a screen ends it, even if that screen is still
// locked and doesn't open.
TEST_F(Town, TheLeaderStopsForScreensEvenForLockedOnesButNotForBoxes) {
    roam();
    leader().walk(1200);
    ixo.game->showMsg("", "Hello!");
    frames(2);
    EXPECT_TRUE(leader().moving());
    ixo.game->openUI(hunting::HUNTING_SHOP);
    frames(2);
    EXPECT_FALSE(shows("HuntingShop"));
    EXPECT_FALSE(leader().moving());
}

TEST_F(Town, TheCameraStaysWhereAStoryHasLeftItUntilTheLeaderMoves) {
    roam();
    scene().atfocus(1000);
    leader().pos(1600);
    // Holds the camera at 1000 - 568 = 432 although the leader has been put elsewhere. His next
    // move releases it, and it centres on him again at 932.
    story().lockOnceFollow = true;
    wait(1s);
    EXPECT_EQ(camera(), 1000 - 568);
    leader().move(1500);
    wait(1s);
    EXPECT_EQ(camera(), 1500 - 568);

    scene().joinTeam(GUEST, 1400);
    // While a companion is set here, the camera centres on that companion instead of the leader.
    story().followNPC = shared(scene().getTeam(GUEST));
    wait(1s);
    EXPECT_NEAR(camera(), scene().getTeam(GUEST)->x() - 568, 0.01);
}

TEST_F(Town, ThePartyFollowsInALineAtTheLeadersPace) {
    roam(2);
    leader().speed = 100;
    leader().walk(1200);
    // The leader has 900 to go at 100 a second: after six seconds the line is still moving, after
    // twelve it has come to rest.
    wait(6s);
    EXPECT_EQ(scene().getTeam(pet(1))->state(), action::MOVE);
    wait(6s);
    const story::CharacterNPC* ahead = &leader();
    // They walk to the left, so each member stands to the right of the one ahead and is drawn
    // behind it. The gap is 10 plus half of both widths, and the tolerance lets it be up to 10
    // wider.
    for (const size_t i : {0, 1}) {
        const story::CharacterNPC* member = scene().getTeam(pet(i));
        const double gap = 10 + (ahead->weight().width + member->weight().width) / 2;
        EXPECT_NEAR(member->x() - ahead->x(), gap + 5, 5.01);
        EXPECT_LT(member->z(), ahead->z());
        ahead = member;
    }
}

TEST_F(Town, OtherPetsLeaveAStorysCompanionAlone) {
    roam();
    scene().joinTeam(GUEST, 2000);
    // A second call for the same companion adds nobody: the count below finds just the leader and
    // one guest.
    scene().joinTeam(GUEST, 1000);
    follow(1);
    EXPECT_EQ(scene().getTeam(pet(0))->position(), (Vec2{1900, 120}));
    // Ids that belong to no pet are passed over, while the known one joins and the pet missing
    // from the list leaves.
    ixo.user->leader.followpets = {0, 12345, pet(1)};
    ixo.evt->post(MAIN_CHANGE_FOLLOW_PETS);
    EXPECT_TRUE(scene().getTeam(pet(1)) && !scene().getTeam(pet(0)));
    follow(0);
    EXPECT_EQ(scene().roadLayer().children().size(), 2u);
    scene().kickTeam(GUEST);
    // The leader can't be sent away, so he is the one child left.
    scene().kickTeam(leader().cid());
    EXPECT_EQ(scene().roadLayer().children().size(), 1u);
}

TEST_F(Town, ANewJobShowsBehindItsCloudOrWhenTheStorySaysSo) {
    roam();
    const int64_t novice = leader().cid();
    ixo.user->leader.id = KNIGHT;
    // Before the event this call changes nothing. After an event without assist the old figure
    // stays until the story makes the call again.
    scene().changeAvater(false);
    ixo.evt->post(CHANGE_JOB_SUCCESS, {});
    wait(2s);
    EXPECT_EQ(leader().cid(), novice);
    scene().changeAvater(false);
    EXPECT_EQ(leader().cid(), KNIGHT);

    ixo.user->leader.id = KNIGHT + 1;
    // With assist the new figure appears by itself, between 1.2 and 1.4 seconds after the event.
    ixo.evt->post(CHANGE_JOB_SUCCESS, {.assist = true});
    wait(1.2s);
    EXPECT_EQ(leader().cid(), KNIGHT);
    wait(0.2s);
    EXPECT_EQ(leader().cid(), KNIGHT + 1);
}

TEST_F(Town, AClosedExitWaitsAndARefusedCampaignGivesTheMenuBack) {
    roam();
    story().isclosefly = true;
    leader().pos(2300);
    wait(1s);
    EXPECT_FALSE(scene().camping());
    {
        // While this stands in for the campaign it is no scene, so going there fails and is
        // logged. The block ends its life before the real campaign is tried.
        const StandIn noScene(campaign::PVE);
        expectLogged("Pve is no scene");
        story().isclosefly = false;
        wait(1s);
    }
    wait(1s);
    ASSERT_TRUE(ixo.game->inScene(town::MAIN));
    EXPECT_TRUE(menuShows() && !scene().camping());
    // Standing at the exit doesn't start a second attempt. The leader has to step back to 2200 and
    // come to 2300 anew.
    leader().move(2200, [] { leader().move(2300); });
    EXPECT_TRUE(until([] { return ixo.game->inScene(campaign::PVE); }));
}

TEST_F(Town, TheExitLeavesTheCampaignToAStoryThatIsBeingTold) {
    enter();
    visit();
    // Waits until the story itself has closed the exit; opened any sooner, it would be closed
    // again by that step.
    ASSERT_TRUE(until([] { return story().isclosefly; }));
    story().isclosefly = false;
    leader().pos(2300);
    frames(2);
    // The scene notes that the campaign is due and hides the menu, but doesn't go there itself
    // while the story runs.
    EXPECT_TRUE(story().finishToPve && scene().camping() && !menuShows());
    EXPECT_TRUE(scene().menu()->guide().getGuideStatus(GuideStatus::MAIN_GO_PVE));
}

TEST_F(Town, TheFirstCampsiteBeginsZoomedInWithoutAPan) {
    enter();
    visit();
    EXPECT_FALSE(ixo.game->checkUIExist(town::MAIN_STORY) || menuShows());
    EXPECT_EQ(leader().x(), 1200);
    EXPECT_EQ(zoom(), 1.3);
    ASSERT_TRUE(until([] { return zoom() < 1.3; }));
    EXPECT_TRUE(says("eleven boats"));
    // The card lasts about four and a half seconds from the start of the zoom: it still shows
    // after 4.4 and is gone 0.15 later.
    wait(4.4s);
    EXPECT_TRUE(shows(town::MAIN_ENTRANCE));
    wait(0.15s);
    EXPECT_FALSE(shows(town::MAIN_ENTRANCE));
    EXPECT_EQ(zoom(), 1);
}

TEST_F(Town, ALaterCampsiteIsPannedWhileItsStoryIsToldAndThatMayBeSkipped) {
    enterBeforeThistledown();
    // Goes through the arrival twice, once told to its end and once skipped. Both ways must lead
    // to the same entrance.
    for (const bool skipped : {false, true}) {
        visit(THISTLEDOWN);
        EXPECT_TRUE(says("the mills used to turn"));
        wait(6s);
        // The back key must not end the pan. Halfway along, the camera is near (2400 - 1136) / 2 =
        // 632, and the leader isn't there yet.
        back();
        EXPECT_NEAR(camera(), (2400 - 1136) / 2, 100);
        EXPECT_FALSE(scene().master() || story().flypoint.lock()->visible());
        skipped ? tap("MainStory.skipButton") : wait(6s);
        EXPECT_FALSE(shows("MainStory.skipButton"));
        ASSERT_TRUE(until([] { return bool(scene().master()); }, 150));
        EXPECT_EQ(zoom(), 1.3);
        EXPECT_TRUE(shows(town::MAIN_ENTRANCE) && story().getNPC(POSTMAN));
        // Sets the chain back to the arrival, so the next round meets the same story.
        enterAgain([](server::Role& role) { server::moveChain(role, THISTLEDOWN_ARRIVAL); });
    }
}

TEST_F(Town, AStoryGoesOnWithTheTownAsItsLastStepHasLeftIt) {
    enterBeforeThistledown();
    enterAgain([](server::Role& role) { server::moveChain(role, THISTLEDOWN_ARRIVAL + 3); });
    // The saved state is in place before the town loads, which reads it on arrival. People marked
    // isfixed stand where their own data puts them and not at the saved 1, 1; the others keep the
    // saved place. An unknown id is logged and left out, so the road holds the leader and four
    // people.
    ixo.sets->addToRole("events", R"({"26001": {"3": {"campsite": 70020005, "masterx": 640,
        "lockmove": true, "isclosefly": true, "movie": true, "npcs": [
        {"npcid": 60020010, "x": 1, "y": 1, "isfixed": true, "visible": false},
        {"npcid": 60020012, "x": 1, "y": 1, "isfixed": true},
        {"npcid": 60020013, "x": 900, "y": 170, "direction": -1},
        {"npcid": 60020014, "x": 900, "y": 160, "visible": false},
        {"npcid": 7, "x": 900, "y": 160}]}}})");
    expectLogged("there is no NPC 7");
    player().campsite = THISTLEDOWN;
    preloadMain();
    ASSERT_TRUE(until([] { return story().incampsite; }));
    EXPECT_EQ(leader().x(), 640);
    EXPECT_TRUE(story().lockMasterMove && story().isclosefly && story().movie && !menuShows());
    EXPECT_FALSE(story().getNPC(POSTMAN)->visible() || story().getNPC(60020014)->visible());
    EXPECT_EQ(story().getNPC(60020012)->position(), (Vec2{800, 160}));
    EXPECT_EQ(story().getNPC(60020013)->position(), (Vec2{900, 170}));
    EXPECT_EQ(scene().roadLayer().children().size(), 5u);
}

TEST_F(Town, AStoryThatEndsBeforeItsEntranceLeavesAFreeTown) {
    enter();
    visit();
    // Both the running events and the recorded progress go, so nothing is left that would start
    // the entrance. The scene must then free itself.
    ixo.trigger->clearEvents();
    ixo.user->events.processes.clear();
    EXPECT_TRUE(until([] { return menuShows() && zoom() == 1 && !shows(town::MAIN_ENTRANCE); }));
}

TEST_F(Town, AnEntranceWithoutItsCardOnlyTakesItsTime) {
    roam();
    bool done = false;
    scene().playEntrance([&] { done = true; });
    // Without a card the callback still comes after the usual time, between 4.4 and 4.6 seconds,
    // so whoever waits for it isn't let go early.
    wait(4.4s);
    EXPECT_FALSE(done || shows(town::MAIN_ENTRANCE));
    wait(0.2s);
    EXPECT_TRUE(done && !ixo.game->checkUIExist(town::MAIN_ENTRANCE));
}

TEST_F(Town, WaitingScreensAndShortcutsOpenOnArrivalButNotIntoAStory) {
    const StandIn chat(chat::CHAT);
    enter();
    ixo.sdk->shortCut = 2;
    visit();
    // A shortcut is used up even when a story keeps it from opening anything.
    EXPECT_EQ(ixo.sdk->shortCut, 0);
    EXPECT_TRUE(chat.openings.empty());

    enterAgain([](server::Role& role) {
        // With both chains completed no story meets the player, so the shortcut and the waiting
        // screen may open.
        for (const int64_t story : {110010005, 260010001}) server::completeChain(role, story);
    });
    ixo.sdk->shortCut = 1;
    ixo.ms->setWaitOpens({{chat::CHAT, {ChatKey::GUILD}}});
    visit();
    EXPECT_TRUE(ixo.game->checkUIExist(activity::ACTIVITY_FRAME));
    EXPECT_EQ(chat.openings.at(0).index, 3);
}

TEST_F(Town, WhoeverComesBackIsWelcomedOnceALoginButNotIntoAStory) {
    const StandIn welcome(activity::ACTIVITY_WELCOME);
    enter();
    enterAgain();
    ixo.user->leader.activityShowed = false;
    visit();
    EXPECT_TRUE(welcome.openings.empty());
    enterAgain([](server::Role& role) { server::completeChain(role, 110010005); });
    // Cleared once for two visits: the first has to set it again, or the welcome would open twice.
    ixo.user->leader.activityShowed = false;
    for (int visits = 0; visits < 2; ++visits) visit();
    EXPECT_EQ(welcome.openings.size(), 1u);
}

TEST_F(Town, TheGiftDriftsByDayAndOutlastsARefusal) {
    enterAt(10, [](server::Role& role) { role.data().mutable_php()->set_val(0); });
    skipTo("08:50");
    visit();
    EXPECT_FALSE(shows("powerGift"));
    skipTo("09:00");
    visit();
    // Read after the clock has been moved and the town visited, so only the gift counts in the
    // difference of 50.
    const int64_t before = player().phypower.val;
    refuse("buy.phypower");
    // The refused tap must leave the gift in place, for the second tap hits the same one.
    tap("powerGift.hit");
    mend();
    ixo.game->hideMsg();
    wait(1s);
    tap("powerGift.hit");
    EXPECT_EQ(player().phypower.val, before + 50);
    EXPECT_TRUE(until([] { return !shows("powerGift"); }));
}

TEST_F(Town, ThePrologueKeepsFingersOffUntilTheTownFollows) {
    enter();
    expectLogged("missing: Video/dream.mp4");
    for (const std::string system : {"linux", "android", "ios"}) {
        // The file stays once it is written, so the system that finds a video comes last. The
        // other one that looks for it must get to the town without it.
        if (system == "ios") files::write("Video/dream.mp4", "");
        platform::setName(system);
        ixo.game->openScene(town::DREAM);
        // One lock on the screens lasts as long as the prologue. It has to be gone shortly after
        // the town has followed, or no tap would get through.
        EXPECT_EQ(ixo.layers->uiLocks(), 1);
        EXPECT_EQ(shows("Dream.Text"), system == "linux");
        EXPECT_FALSE(shows("Dream.skipButton"));
        ASSERT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }, 65)) << system;
        wait(0.2s);
        EXPECT_EQ(ixo.layers->uiLocks(), 0);
    }
    platform::setName({});
}
