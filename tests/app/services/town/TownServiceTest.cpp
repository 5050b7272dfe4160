#include "app/StandIn.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/town/Camp.h"
#include "app/config/town/TownRules.h"
#include "app/manager/LayerManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/RoleData.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/campaign/PveData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/Options.h"
#include "app/module/town/main/Options.h"
#include "app/services/FakeStory.h"
#include "app/services/town/MainService.h"
#include "proto/activity.pb.h"

using namespace game;
using namespace testing;

namespace {

class TownService : public FakeStory {
protected:
    // Events and guide are blanked after the login, so that what it brought doesn't mix with a
    // test's own.
    TownService() {
        enter();
        user.events = {};
        user.guide = {};
    }
    static ChapterRecord chapter(int64_t campsite, int64_t stage, int passed) {
        return {campsite, {{.stages = {{.id = stage, .pass_num = passed}}}}};
    }

    UserInfoCache& user = *ixo.user;
    MainService& town = *ixo.ms;
};

}  // namespace

TEST_F(TownService, TheNoticeButtonsMoveOnWithWhatIsTaken) {
    using Process = MainService::VipProcess;
    // A process pairs the step with the reward it offers. The step moves on once that reward is
    // marked as taken, and ends at {0, 0}.
    EXPECT_EQ(town.getVipProcess(), (Process{1, 0}));
    user.activity.info = std::make_shared<pb::ActivityState>();
    user.activity.info->mutable_first_recharge()->set_status(2);
    for (const Process next : {Process{2, 5}, {3, 7}, {4, 11}, {5, 21}, {0, 0}}) {
        EXPECT_EQ(town.getVipProcess(), next);
        player().vip_reward_flags.push_back(next.reward);
    }

    user.activity.current = {{.id = 2090001}};
    EXPECT_EQ(town.checkSevenDays(), 0);
    // Day 2 is shown until it is taken, then day 7; with 7 gone and others left it goes back to 2,
    // and 0 means nothing to show.
    const std::pair<std::vector<int>, int> cases[] = {
        {{1}, 2}, {{1, 2}, 7}, {{1, 2, 7}, 2}, {{1, 2, 3, 4, 5, 6, 7}, 0}};
    for (const auto& [taken, day] : cases) {
        user.activity.info->mutable_new_qian_dao()->mutable_got_reward_days()->Assign(taken.begin(),
                                                                                      taken.end());
        EXPECT_EQ(town.checkSevenDays(), day);
    }

    player().vip_score = ixo.data->get<VIPRow>(1).RECHARGE.at(0);
    EXPECT_FALSE(town.hasVipReward());
    player().vip_level = 1;
    EXPECT_TRUE(town.hasVipReward());
}

TEST_F(TownService, APriceThatIsTooHighSaysWhatIsShort) {
    const StandIn shortage(common::DIAMOND_AFFIRM);
    player().diamond = 10;
    player().zcoin = 20;
    EXPECT_TRUE(town.checkPay(10) && town.checkOrun(20));
    // Exactly enough passes, one more fails. Both checks are false here, so || runs both and the
    // shortage screen opens twice: 2 for diamonds, then 1 for zcoin.
    EXPECT_FALSE(town.checkPay(11) || town.checkOrun(21));
    ASSERT_EQ(shortage.openings.size(), 2u);
    EXPECT_EQ(shortage.openings[0].tp, 2);
    EXPECT_EQ(shortage.openings[1].tp, 1);
}

TEST_F(TownService, QueuedScreensOpenInTurnEvenPastALockedOne) {
    constexpr Screen<int> FIRST{"TestFirst"}, LAST{"TestLast"};
    constexpr Screen<> LOCKED{"TestLocked"};
    const StandIn first(FIRST), last(LAST);
    const GatedScreen locked(LOCKED, MODULE_ID::pvp_cup);
    int done = 0;
    town.setWaitOpens({LAST});
    // This call takes the place of the one before: LAST opens once, with 8. The locked screen is
    // passed over without holding up the queue.
    town.setWaitOpens({{FIRST, 7}, LOCKED, {LAST, 8, true}});
    town.openWaits([&] { ++done; });
    EXPECT_THAT(first.openings, ElementsAre(7));
    EXPECT_THAT(last.openings, IsEmpty());
    frames(6);
    EXPECT_THAT(last.openings, ElementsAre(8));
    EXPECT_EQ(done, 1);

    town.openWaits([&] { ++done; });
    EXPECT_EQ(done, 2) << "at once, with nothing queued";
    town.setWaitOpens({FIRST});
    enterAgain();
    town.openWaits();
    EXPECT_EQ(first.openings.size(), 1u) << "not for the next player";
}

TEST_F(TownService, TheCampsiteIsThatOfTheFirstChapterThatCanBePlayed) {
    const FortressRow& area = *ixo.data->all<FortressRow>().having<&FortressRow::Chapter>(2).back();
    EXPECT_EQ(getChapterLastStage(*ixo.data, 2), area.STAGE_LIST.back());
    // Level 99 doesn't shut stage 1 here, whereas an event still to be completed shuts stage 2,
    // and the answer carries both talks: 6 from the event, 5 from the stage. Stage 3 has no row
    // and counts as shut.
    ixo.data->put(std::vector<StageRow>{{.Stage_ID = 1, .Open_Con = {.level = 99}},
                                        {.Stage_ID = 2,
                                         .Belong_Fortress = area.ID,
                                         .Open_Con = {.event = 120010003},
                                         .Begin_Talk = 5}});
    places[120010003] = {.BeginTalk = 6};
    EXPECT_TRUE(town.checkStageOpen(1).open);
    EXPECT_FALSE(town.checkStageOpen(3).open);
    EXPECT_THAT(town.checkStageOpen(2), FieldsAre(false, 6, 5));

    user.pve.chapters.clear();
    EXPECT_EQ(town.getCurrentCampsite(), 0);
    town.setChapter(2);
    EXPECT_EQ(player().campsite, defaultCampsite(*ixo.data, 2));

    // Stage 2 is the one not yet passed, but its event shuts it, so the first chapter stands.
    // Chapter 2 can still be asked for by number, and 9, which isn't there, falls back to the
    // current one.
    user.pve.chapters = {chapter(70010003, 1, 1), chapter(70020005, 2, 0)};
    EXPECT_EQ(town.getCurrentCampsite(), 70010003);
    EXPECT_EQ(town.getCurrentCampsite(2), 70020005);
    EXPECT_EQ(town.getCurrentCampsite(9), 70010003);
    // 12001 is 120010003 without its last four digits; with it completed, stage 2 opens and the
    // campsite moves on.
    user.events.syncCompletedEvents({{.main_id = 12001, .is_comp = true}});
    EXPECT_EQ(town.getCurrentCampsite(), 70020005);
    user.pve.chapters[1] = chapter(70020004, 2, 1);
    EXPECT_EQ(town.getCurrentCampsite(), 70020004);

    town.setChapterByStage(2);
    EXPECT_EQ(player().campsite, 70020004);
    town.setChapterByStage(404);
    EXPECT_EQ(player().campsite, 70010003);
    begin(130010001, {.Target = 70030001});
    town.setChapter(2);
    EXPECT_EQ(player().campsite, 70030001) << "the story has the last word";
}

TEST_F(TownService, AStoryHoldsItsWholeChapterButPlaysInOneCampsite) {
    player().campsite = 70020001;
    // The player is in chapter 2. A story aimed at chapter 3 isn't active; one aimed at another
    // campsite of chapter 2 is, though it doesn't play here or set a starting place.
    begin(110010001, {.Target = 70030001, .masterx = 100});
    EXPECT_FALSE(town.hasActiveEvent());
    begin(120010001, {.Target = 70020005, .BeginTalk = 6, .masterx = 200});
    EXPECT_EQ(town.getActiveEvent()->BeginTalk, 6);
    EXPECT_THAT(town.getActiveEvents(), IsEmpty());
    EXPECT_FALSE(town.getMasterStartX());

    untriggered = {120010001};
    EXPECT_FALSE(town.hasActiveEvent());
    EXPECT_TRUE(town.hasActiveEvent(false));
    // This one names the very campsite and the next two name none, so the three play here. The
    // last start given wins: 400, not 300.
    begin(130010001, {.Target = 70020001, .masterx = 300});
    begin(140010001, {.masterx = 400});
    begin(150010001);
    EXPECT_EQ(town.getActiveEvents().size(), 3u);
    EXPECT_EQ(town.getMasterStartX(), 400);
}

TEST_F(TownService, AGuideCanBeSkipped) {
    EXPECT_CALL(teller, requestFinishGuide(4));
    EXPECT_CALL(teller, dropGuideSteps());
    // With no guide running this must reach neither mock, as both are expected once, from the last
    // line.
    town.skipCurrentGuide();
    EXPECT_FALSE(town.hasActiveGuide());
    user.guide.current = GuideRecord{.id = 4};
    EXPECT_TRUE(town.hasActiveGuide());
    EXPECT_FALSE(town.hasActiveGuide(true));
    town.skipCurrentGuide();
}

TEST_F(TownService, TheWayToSomebodyChangesTownOnlyWhenItMust) {
    const StandIn loading(common::SCENE_LOADING);
    const StandIn main(town::MAIN, ScreenKind::SCENE);
    const int64_t npc = ixo.data->get<CampRow>(70020005).NPC.at(0).npc;
    user.pve.chapters = {chapter(70010003, 1, 1), chapter(70020005, 2, 0)};
    // The guide is sent both times, but the town opens once: on the second turn the player is
    // already at 70020005.
    EXPECT_CALL(teller, guideToNpc(70020005, npc)).Times(2);
    for (int time = 0; time < 2; ++time) {
        town.taskToNpc(npc);
        frames();
        EXPECT_EQ(player().campsite, 70020005);
        EXPECT_EQ(main.openings.size(), 1u);
    }
}

TEST_F(TownService, MapsAreShared) {
    // Campsites may share a map, as 70020004 does with 70020001. 70050002 and 70170001, from
    // different chapters, both get 70010001.
    const std::pair<int64_t, int64_t> maps[] = {
        {70010003, 70010002}, {70020004, 70020001}, {70030006, 70030006}, {70040002, 70040001},
        {70160001, 70160001}, {70050002, 70010001}, {70170001, 70010001}};
    for (const auto& [campsite, map] : maps) EXPECT_EQ(getCampsiteMapID(campsite), map);
}
