/*
 * Follows whole stories between client and server: how steps begin, wait, hand over and are
 * reported, and what is left of the stage when they end, fail, are skipped or are left. Most tests
 * write a chain with `script` or `tell`, disturb the server with `refuse`, `delay` or `tamper`,
 * and then compare the locks, the town's flags, the requests that were sent and the role kept by
 * the server. `enterAgain` shows what survives a new login. A story that stops for whatever reason
 * must give back its locks, the menu and the leader's freedom to walk.
 */
#include "Told.h"
#include "app/BuildConfig.h"
#include "app/StandIn.h"
#include "app/config/Function.h"
#include "app/config/campaign/Fortress.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/triggers/core/EventKinds.h"
#include "app/model/campaign/PveData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/battle/Options.h"
#include "app/module/campaign/Options.h"
#include "app/module/common/Options.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/developer/panel/DeveloperCommands.h"
#include "app/module/town/main/Options.h"
#include "net/Protocols.h"
#include "proto/story.pb.h"
#include "server/game/Deeds.h"
#include "server/game/campaign/Stages.h"
#include "server/game/roles/RaisedRoles.h"
#include "server/game/story/Story.h"

namespace game::triggers {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// A step that stays for 100 s, used to hold a chain in place while the test looks at it.
constexpr const char* LONG = R"("CONTENT": {"wait": 100})";
// A step that pays 70, which `coins` reads from the server's role. Such a step is reported when it
// is done, while a plain one in the middle of a chain is not; the last step is reported too.
constexpr const char* GIFT = R"("Property_Change": {"give": [161020008, 70]})";

class TownStory : public Told {
protected:
    // `build` is shared by the whole program, so a switch that a test has turned off must not
    // reach the next one.
    ~TownStory() override { build = {}; }

    // One inner list for each request, so a test can tell several steps in one report from several
    // reports.
    std::vector<std::vector<int64_t>> reports() const {
        std::vector<std::vector<int64_t>> all;
        for (const auto& req : asked<pb::GameEventFinishReq>("finish.event"))
            all.emplace_back(req.event_id().begin(), req.event_id().end());
        return all;
    }
    int64_t coins() const { return role().data().wealth().z(); }
    // The event must exist, as the pointer isn't checked; a wrong kind of event would make the
    // cast throw.
    static void skipStory() {
        dynamic_cast<CampsiteTriggerEvent&>(*story().getEvent(FIRST)).quickFinish();
    }
};

TEST_F(TownStory, ANewPlayerIsWelcomedAndThenLetGo) {
    // No script is written here: this is the shipped first chapter, whose last step is FIRST + 5.
    enter();
    visitTown();
    EXPECT_TRUE(progress().getShowEntrance());
    ASSERT_TRUE(reaches(FIRST + 1));
    EXPECT_EQ(locks(), 1);
    EXPECT_TRUE(story().town.lockMasterMove && story().town.isclosefly);
    EXPECT_FALSE(story().town.flypoint.lock()->visible());
    ASSERT_TRUE(reaches(FIRST + 3));
    EXPECT_FALSE(town->menuVisible);

    ASSERT_TRUE(ends());
    EXPECT_THAT(reports(), ElementsAre(ElementsAre(FIRST + 5)));
    EXPECT_EQ(locks(), 0);
    EXPECT_FALSE(story().town.lockMasterMove || story().town.isclosefly || story().town.movie);
    EXPECT_TRUE(town->menuVisible && story().town.flypoint.lock()->visible());
    // The state that was kept for coming back to a step must be gone with the story.
    EXPECT_FALSE(story().cache.restoreEventCache(FIRST + 2));
    picture("go");
    tap("go_btn");
    EXPECT_TRUE(until([this] { return town->leader->x() == 2300; }));
    frames(2);
    EXPECT_FALSE(shows("go_btn"));
}

TEST_F(TownStory, EveryChapterAndFunctionCanBeReached) {
    enter([](server::Role& role) { server::setLevel(role, 100); });
    for (const CampRow& camp : ixo.data->all<CampRow>()) {
        if (!camp.Beginning) continue;
        int64_t last = 0;
        // The loop keeps the last stage of the chapter's last area. The role is taken there and
        // the stage is marked as passed, so that conditions on stages hold for this camp's
        // stories.
        for (const FortressRow* area :
             ixo.data->all<FortressRow>().having<&FortressRow::Chapter>(camp.Camp_ID))
            last = area->STAGE_LIST.back();
        server::skipToStage(role(), last);
        server::findStage(role(), last)->set_pass_num(1);
        player().campsite = camp.ID;
        visitTown();
        ASSERT_FALSE(progress().processes.empty()) << camp.ID;
        // Called again on each turn of `until`, because finishing one chain can bring up others.
        // It succeeds when no process is left.
        const auto skipsAll = [] {
            for (const auto& event : story().getEvents(EventType::CAMPSITE))
                dynamic_cast<CampsiteTriggerEvent&>(*event).quickFinish();
            return progress().processes.empty();
        };
        ASSERT_TRUE(until(skipsAll)) << camp.ID;
    }
    for (const EventRow* first : story().configure.getCampsiteChains())
        EXPECT_TRUE(progress().getEventCompleted(first->ID)) << first->ID;
}

TEST_F(TownStory, PhasesFollowEachOtherWhenTheirBehavioursAreGone) {
    // READY acts at once, Init holds for 0.5 s, and CONTENT then runs until 1.5 s. The checks at
    // 0.45 s and 1.45 s fall just before the start and the end of CONTENT. The black view was due
    // after 1 s, but by then its phase has been dropped.
    tell({R"("READY": {"closefly": 1, "addblack": {"delay": 1}}, "Init": {"wait": 0.5},
             "CONTENT": {"lockmove": true, "wait": 1}, "END": {"openfly": 1})"});
    EXPECT_TRUE(story().town.isclosefly);
    wait(0.45s);
    EXPECT_FALSE(story().town.lockMasterMove);
    wait(1s);
    EXPECT_TRUE(story().town.lockMasterMove && story().town.isclosefly);
    ASSERT_TRUE(ends());
    EXPECT_FALSE(story().town.isclosefly);
    EXPECT_FALSE(shows("blackview")) << "what READY hasn't begun is dropped at the start";
}

TEST_F(TownStory, AStepWaitsForItsCampItsConditionAndTheMenuWithoutALock) {
    // The empty first step is over at once. The second waits for level 2, the third for another
    // camp, and the last holds the chain so that its lock can be counted.
    tell({"", R"("C_Trigger": {"level": 2})", R"("Target": 70010002)", LONG});
    wait(1s);
    EXPECT_FALSE(story().getEvent(FIRST)->isstarted());
    EXPECT_EQ(locks(), 0);
    ixo.user->leader.level = 2;
    wait(1s);
    // An ID beyond the chain's end still finds its event, which now stands at the third step.
    EXPECT_EQ(story().getEvent(FIRST + 9)->eventid(), FIRST + 2);

    // The box covers the menu before the camp changes, so the step's own condition is met and the
    // open box alone holds it back.
    ixo.game->showMsg("Tea", "It is ready.");
    player().campsite = 70010002;
    wait(1s);
    EXPECT_FALSE(story().getEvent(FIRST)->isstarted());
    ixo.game->hideMsg();
    EXPECT_TRUE(reaches(FIRST + 3));
    EXPECT_EQ(locks(), 1);
}

TEST_F(TownStory, GoesOnFromTheLastReportedStepAndGivesOnlyOnce) {
    script({R"("Init": {"lockmove": true, "movie": true})", GIFT, LONG});
    enter();
    // Read before the visit, since the gift is paid while the story runs.
    const int64_t before = coins();
    visitTown([this] { place(POSTMAN, 900, false).setVisible(false); });
    ASSERT_TRUE(reaches(FIRST + 2));
    wait(1s);
    EXPECT_EQ(locks(), 1) << "the lock is handed from step to step";
    EXPECT_FALSE(progress().getEventCompleted(FIRST));
    // Reports the paid step a second time. The server must not pay again, so the sum is 70 higher
    // after the new login, not 140.
    story().service.requestFinishEvent({FIRST + 1});
    settle();

    enterAgain();
    EXPECT_EQ(coins(), before + 70);
    // The stage is kept under the step that the server will continue with, hence the lookup by the
    // process's ID; under FIRST nothing is found. The leader never moved from his start at 600.
    const auto snapshot = story().town.restoreEventCache(progress().processes.at(0).id);
    ASSERT_TRUE(snapshot);
    EXPECT_TRUE(snapshot->lockmove && snapshot->movie && !snapshot->isclosefly);
    EXPECT_EQ(snapshot->masterx, 600);
    EXPECT_EQ(snapshot->npcs.at(0).x, 900);
    EXPECT_FALSE(snapshot->npcs.at(0).visible);
    EXPECT_FALSE(story().town.restoreEventCache(FIRST));
    // The last reported step was FIRST + 1, so the story goes on with the one after it.
    visitTown();
    EXPECT_EQ(story().getEvent(FIRST)->eventid(), FIRST + 2);
}

TEST_F(TownStory, ARefusedReportIsSentAgainWithThePlayersChoice) {
    script({R"("CONTENT": {"selectequip": [172200002, 172400004]},
               "Property_Change": {"give": [10010050, 1]})"});
    enter();
    refuse("finish.event");
    visitTown();
    tap("equipNode_2.hitButton");
    tap("okButton");
    ASSERT_TRUE(until([] { return says("Not now."); }));
    // The refused report is no longer among the parameters to be submitted, yet the retry must
    // still carry the choice. The last piece on the server being the second one offered shows that
    // it did.
    EXPECT_THAT(story().service.event_submit_params, IsEmpty());
    wait(0.5s);
    picture("question");
    mend();
    tap("btn_confirm");
    ASSERT_TRUE(ends());
    const auto& equips = role().data().equip_list();
    EXPECT_EQ(equips.Get(equips.size() - 1).id(), 172400004);
    EXPECT_EQ(story().service.getpet_id, 10010050);
}

TEST_F(TownStory, AReportThatIsGivenUpLeavesAFreeTown) {
    // `std::string` is needed because two literals behind plain pointers can't be joined with `+`.
    script({std::string(
                R"("Init": {"lockmove": true, "movie": true, "addblack": true, "touch": false},)") +
                GIFT,
            ""});
    enter();
    refuse("finish.event");
    visitTown();
    ASSERT_TRUE(until([] { return says("A page came loose"); }));
    back();
    // Init had taken the leader's freedom, the menu, the view and the touches. Giving up the
    // report has to undo each of them, although the step never got its answer.
    EXPECT_EQ(locks() + ixo.layers->screenLocks(), 0);
    EXPECT_FALSE(story().town.lockMasterMove || shows("blackview"));
    EXPECT_TRUE(town->menuVisible);

    mend();
    visitTown();
    EXPECT_TRUE(ends());
}

TEST_F(TownStory, AStoryThatWasOverLongAgoLeavesAFreeTown) {
    script({std::string(R"("Init": {"lockmove": true, "movie": true},)") + GIFT, LONG});
    enter([](server::Role& role) { server::completeChain(role, FIRST + 1); });
    // The server holds the chain as completed, but its reply is changed to offer FIRST as still
    // open. The client so plays and reports a story for which no next step will come.
    server.tamper = [](const Protocol& protocol, std::string& payload) {
        // The keyword is compared as a string, since comparing two character pointers would
        // compare addresses.
        if (protocol.keyword != std::string("enter.camp")) return;
        pb::GEGeneralResp resp;
        resp.ParseFromString(payload);
        for (pb::GameEvent& event : *resp.mutable_event_list()->mutable_events()) {
            event.set_id(FIRST);
            event.set_is_comp(0);
        }
        payload = resp.SerializeAsString();
    };
    visitTown();
    ASSERT_TRUE(until([&] { return !reports().empty(); }));
    wait(1s);
    EXPECT_EQ(locks(), 0);
    EXPECT_FALSE(story().town.lockMasterMove || story().town.movie);
    EXPECT_TRUE(town->menuVisible);
}

/// Not every server sends its list with the reply; some push the next step afterwards.
TEST_F(TownStory, AStepThatIsPushedAfterTheReplyFindsTheStageAsItWas) {
    script({std::string(R"("Init": {"lockmove": true, "movie": true, "closefly": 1},)") + GIFT,
            GIFT, LONG});
    enter();
    // The reply is cut down to a bare "OK" without a list, so the client can't tell yet whether a
    // further step will follow.
    server.tamper = [](const Protocol& protocol, std::string& payload) {
        if (protocol.keyword != std::string("finish.event")) return;
        pb::GameEventFinishResp resp;
        resp.set_result("OK");
        payload = resp.SerializeAsString();
    };
    const auto push = [this](int64_t step) {
        // `moveChain` advances the server's own record and returns the event to be sent, so both
        // sides stand at the same step.
        pb::GameEventNotify notify;
        *notify.mutable_new_events()->add_events() = server::moveChain(role(), step);
        role().tell("event.notify", notify);
    };
    const auto isStaged = [this] {
        return story().town.lockMasterMove && story().town.isclosefly && !town->menuVisible;
    };
    visitTown();
    ASSERT_TRUE(until([&] { return !reports().empty(); }));
    wait(2s);
    EXPECT_TRUE(isStaged());
    push(FIRST + 1);
    ASSERT_TRUE(until([&] { return reports().size() == 2; }));
    // The stage is held while a next step may still be pushed. Counted from the second report it
    // must stand after 9 s and be cleared by 11 s.
    wait(9s);
    EXPECT_TRUE(isStaged());
    wait(2s);
    EXPECT_FALSE(isStaged()) << "no step has come";
    EXPECT_EQ(locks(), 0);
}

TEST_F(TownStory, ALostReplyCostsNothingAndPaysOnce) {
    script({GIFT, ""});
    enter();
    // Taken before the report that gets no answer. After the new login the sum must be higher by
    // exactly one gift.
    const int64_t before = coins();
    neverAnswer("finish.event");
    visitTown();
    ASSERT_TRUE(until([] { return shows(common::CONNECT_ALERT); }));
    mend();
    enterAgain();  // in a story, that is all that the alert offers
    visitTown();
    ASSERT_TRUE(ends());
    EXPECT_EQ(coins(), before + 70);
    EXPECT_EQ(locks(), 0);
}

TEST_F(TownStory, ASkipReportsAllAtOnceAndClearsTheStage) {
    // The wait of 100 s keeps the chain in its first step, so the gift and the last step are still
    // ahead when it is skipped. Both go out in one request.
    script({R"("Init": {"lockmove": true, "movie": true, "wait": 100})", GIFT, ""});
    enter();
    visitTown([this] {
        place(POSTMAN, 900);
        place(POSTMAN + 1, 1000, false);
    });
    ASSERT_TRUE(reaches(FIRST));
    skipStory();
    ASSERT_TRUE(ends());
    EXPECT_THAT(reports(), ElementsAre(ElementsAre(FIRST + 1, FIRST + 2)));
    EXPECT_EQ(locks(), 0);
    EXPECT_FALSE(story().town.lockMasterMove || story().town.movie);
    // Of the two figures only the fixed one stays; the other belonged to the story. The one that
    // stays must have its behaviours running again.
    EXPECT_EQ(story().town.figures().size(), 1u);
    EXPECT_TRUE(story().town.figures().at(0).second->behaviorState());
}

TEST_F(TownStory, AFailedSkipLetsTheStoryGoOn) {
    tell({LONG, R"("CONTENT": {"wait": 50})"});
    wait(0.5s);
    refuse("finish.event");
    skipStory();
    // Declines the retry. The refusal is still in force, so the story must move on without the
    // skip having been accepted.
    tap("btn_cancel");
    EXPECT_TRUE(reaches(FIRST + 1));
}

TEST_F(TownStory, TheCampaignOpensOnlyAtTheEndOfTheChain) {
    const StandIn map(campaign::PVE, ScreenKind::SCENE);
    tell({GIFT, R"("CONTENT": {"wait": 1})"});
    // Set while the gift's step is still under way: the campaign must stay closed when the second
    // step begins and open when the chain has ended.
    story().town.finishToPve = true;
    ASSERT_TRUE(reaches(FIRST + 1));
    EXPECT_THAT(map.openings, IsEmpty());
    ASSERT_TRUE(ends());
    EXPECT_EQ(map.openings.at(0).area, 80010001);
    EXPECT_FALSE(story().town.incampsite || story().town.finishToPve);
}

TEST_F(TownStory, AFlightBuildsTheTownAnewOnBothSides) {
    tell({R"("CONTENT": {"flytocamp": 70010002})"});
    ASSERT_TRUE(ends());
    EXPECT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }));
    EXPECT_EQ(player().campsite, 70010002);
    // After a new login the camp comes from the server, which shows that the flight was recorded
    // there and not just in the client.
    enterAgain();
    EXPECT_EQ(ixo.user->pve.getCampsite(1), 70010002);
}

TEST_F(TownStory, AWonStageOpensTheChainThatWaitsForIt) {
    // The second chain needs two things: the first chain's event and a won stage. With the first
    // alone the server must not have started it.
    tell({""}, R"(,{"ID": 110020001, "Type": "campsite", "Trigger": {"completestage": 50011001},
                    "C_Trigger": {"event": 110010001}})");
    ASSERT_TRUE(ends());
    EXPECT_FALSE(server::findChain(role(), 110020001));
    // The stage is marked as passed before the deed is reported, so the record already agrees when
    // the server looks for chains to start.
    server::findStage(role(), 50010001)->set_pass_num(1);
    report(role(), {server::Deed::STAGE_WON, 50010001});
    EXPECT_TRUE(ends(110020001));
}

TEST_F(TownStory, WithTheSwitchOffNothingIsPlayed) {
    build.GUIDE_SWITCH = false;
    tell({LONG, GIFT, LONG});
    // No event is made, but the steps are still reported, in one request, so the player doesn't
    // miss the gift.
    EXPECT_FALSE(story().getEvent(FIRST));
    ASSERT_TRUE(ends());
    EXPECT_THAT(reports(), ElementsAre(ElementsAre(FIRST + 1, FIRST + 2)));
}

TEST_F(TownStory, WithTheSwitchOffTheCampaignOpensThoughTheReplyBeginsWithAnEarlierStep) {
    const StandIn map(campaign::PVE, ScreenKind::SCENE);
    build.GUIDE_SWITCH = false;
    // The delay leaves time to set `finishToPve` before the answer arrives.
    delay("finish.event", 2s);
    tell({LONG, GIFT, LONG});
    story().town.finishToPve = true;
    ASSERT_TRUE(ends());
    EXPECT_EQ(map.openings.size(), 1u);
}

TEST_F(TownStory, LeavingEndsItWithItsLocksButNotAWalkThatWaits) {
    tell({R"("Init": {"touch": false, "uitouch": false, "wait": 100})"});
    // The target is in another camp, so this walk can't begin here. It has to survive the change
    // of scene, while the story and its two locks must not.
    ixo.trigger->guideToNpc(70020005, POSTMAN);
    wait(0.5s);
    EXPECT_EQ(locks(), 2);
    engine::director().replaceScene(std::make_shared<engine::Node>());
    wait(0.3s);
    EXPECT_FALSE(story().getEvent(FIRST) || story().town.incampsite);
    EXPECT_EQ(locks() + ixo.layers->screenLocks(), 0);

    // With the first chain completed on the server no story gets in the way, and the screen lock
    // counted below belongs to the walk.
    server::completeChain(role(), FIRST);
    player().campsite = 70020005;
    visitTown([this] { place(POSTMAN, 1000); });
    wait(0.5s);
    EXPECT_EQ(ixo.layers->screenLocks(), 1);
    ASSERT_TRUE(until([] { return !story().getEvent(9'001'001); }));
    // The leader stops 100 before the figure, which stands at 1000.
    EXPECT_EQ(town->leader->x(), 900);
    EXPECT_EQ(ixo.layers->screenLocks(), 0);
}

TEST_F(TownStory, AScreenOverTheTownStopsTheLeaderAndRestsWhatRuns) {
    tell({""});
    ASSERT_TRUE(ends());
    const auto sprite = [this](bool autoplay) {
        const auto made =
            common::GAFSprite::show(*town, {.url = "Effect/Main/GO/GO.gaf", .autoplay = autoplay});
        story().town.addGaf(made);
        return made;
    };
    // One sprite plays and one never did. After the screens are closed only the first may run, so
    // resting has to remember who was running.
    const auto running = sprite(true), still = sprite(false);
    town->leader->move(2000);
    ixo.game->showMsg("Tea", "It is ready.");
    wait(0.5s);
    EXPECT_FALSE(running->isGafRunning() || ixo.trigger->isMenuOnTop());
    EXPECT_TRUE(town->leader->moving()) << "a box lets him go on";
    ixo.game->openUI(common::CHEST);
    wait(0.5s);
    EXPECT_FALSE(town->leader->moving());
    ixo.game->closeUI(common::CHEST);
    ixo.game->hideMsg();
    wait(0.5s);
    EXPECT_TRUE(running->isGafRunning());
    EXPECT_FALSE(still->isGafRunning());
}

TEST_F(TownStory, ARefusedEntryStillLetsTheTownLoad) {
    enter();
    refuse("enter.camp");
    visitTown();
    // `visitTown` has asserted that the callback came in spite of the refusal; the town is then
    // simply without stories.
    EXPECT_THAT(progress().processes, IsEmpty());
}

TEST_F(TownStory, ARaisedRoleHasSeenWhatLiesBehindIt) {
    enterAt(42);
    EXPECT_TRUE(progress().getEventCompleted(310010001));
    EXPECT_FALSE(progress().getEventCompleted(310020001));
}

TEST_F(TownStory, DevelopersSkipLevelsStagesAndStories) {
    tell({LONG});
    developer::gm_levelUp(4);
    developer::gm_skipToStage(50040001, story().configure.getCampsiteLastID(2));
    settle();
    // Four levels on top of the first make five, and no experience is left over.
    EXPECT_EQ(role().level(), 5);
    EXPECT_EQ(role().data().leader().exp(), 0);
    EXPECT_EQ(ixo.user->pve.passedTimes(50030008), 1);
    EXPECT_TRUE(progress().getEventCompleted(260040001));
    EXPECT_THAT(progress().processes, IsEmpty());
}

}  // namespace
}  // namespace game::triggers
