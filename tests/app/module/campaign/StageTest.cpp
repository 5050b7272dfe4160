/*
 * Checks sweeps, star chests and ruins from both ends: taps drive the client's screens, while the
 * game server in the same process is set up, told to refuse, delay or withhold replies, and asked
 * what requests it got. The first test needs no screen and checks the planning of a sweep alone.
 * In the others a role is prepared first, then the screen is opened, and the results are read from
 * the client's player and caches. StandIn takes the place of a screen and records the options it
 * was opened with.
 */
#include "app/StandIn.h"
#include "app/config/battle/Monster.h"
#include "app/config/campaign/SweepRules.h"
#include "app/config/town/Task_Drop.h"
#include "app/config/town/TownRules.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/goods/ItemListData.h"
#include "app/module/campaign/OnMap.h"
#include "app/module/campaign/stage/Sweep.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/store/vip/Options.h"
#include "app/module/town/main/Options.h"
#include "engine/debug/Fingers.h"
#include "proto/pve.pb.h"
#include "proto/server_activity.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/roles/Allowances.h"
#include "server/game/town/Tasks.h"

namespace game::campaign {
namespace {

// The order of the obstacles is part of what is checked. A refused row also has the obstacles that
// rank later: the one that expects RANK has never passed the stage and has neither stars nor
// stamina. Changing the order in planSweep therefore breaks these rows.
TEST(SweepPlan, TheFirstObstacleAnswersAndElseAllRunsThatCanBePaid) {
    using enum SweepObstacle;
    // A plan runs as often as wanted, unless stamina or the passes left allow less: 25 stamina at
    // 6 a run pays for 4 of 10, and 100 at 12 would pay for 8, but 2 passes left make it 2. A cost
    // of 0 must not be divided by and allows all 10. Ten runs need VIP 4 or level 30, as the rows
    // with VIP 3 at levels 29 and 30 show.
    const struct {
        SweepFacts facts;  // vip, level, stamina, cost, passed, stars, passes left
        int wanted;
        SweepPlan plan;
    } cases[] = {
        {{0, 1, 6, 6, true, 5}, 1, {NONE, 1}},
        {{3, 30, 25, 6, true, 5}, 10, {NONE, 4}},
        {{4, 1, 99, 6, true, 5}, 10, {NONE, 10}},
        {{4, 1, 0, 0, true, 5}, 10, {NONE, 10}},
        {{3, 29, 0, 6, false, 0}, 10, {RANK}},
        {{0, 1, 0, 6, false, 0, 0}, 1, {NEVER_PASSED}},
        {{0, 1, 0, 6, true, 4, 0}, 1, {NO_PASS_LEFT}},
        {{0, 1, 0, 6, true, 4}, 1, {STARS}},
        {{0, 1, 5, 6, true, 5}, 1, {STAMINA}},
        {{0, 30, 100, 12, true, 5, 2}, 3, {NONE, 2}},
        {{0, 30, 30, 12, true, 5, 5}, 3, {NONE, 2}},
    };
    for (const auto& each : cases)
        EXPECT_EQ(planSweep(each.facts, each.wanted), each.plan) << &each - cases;
}

class Stage : public OnMap<> {
protected:
    // The button shows up after the rounds have been told, so its presence marks the end of the
    // sweep. A failed ASSERT leaves this helper alone, and the calling test goes on.
    static void awaitSweep() {
        ASSERT_TRUE(until([] { return shows("btn_confirm"); }));
    }
    // Reads the number of runs in the last request, which is what the client planned and not what
    // its button offers.
    int64_t runsAsked() const { return lastAsked<pb::PVEClearReq>("pve.battle.clear").num(); }
};

// ---- the campaign's stages ---------------------------------------------------------------------

TEST_F(Stage, SweepsGoOnUntilTheStaminaIsUsedUp) {
    enterAt(30);
    // A run costs 6, so 85 pays for ten runs and leaves 25. The retry can then afford 4 and leaves
    // 1, which is too little for another.
    setStamina(85);
    const int64_t coins = player().zcoin, pool = player().pet_exp_pool;
    const StageRow& row = ixo.data->get<StageRow>(STAGE);
    open(PVE_LEVEL, {.stage = STAGE});
    tap("btn_sweep_ten");
    EXPECT_TRUE(says("Round 1"));
    EXPECT_FALSE(shows("btn_confirm"));
    // With no doubling activity on, the coins below are exactly ten times the table's value.
    EXPECT_FALSE(shows("img_double"));
    awaitSweep();
    EXPECT_TRUE(says("Bonus"));
    EXPECT_EQ(player().zcoin, coins + 10 * row.Orun);
    EXPECT_EQ(player().pet_exp_pool, pool + 10 * row.ADDITIONAL_REWARD);

    tap("btn_retry");
    awaitSweep();
    EXPECT_EQ(runsAsked(), 4);
    // The button goes on offering ten, although the last request was cut down to 4.
    EXPECT_EQ(text("btn_retry.txt"), "Again ×10");
    EXPECT_EQ(player().phypower.val, 1);
    tap("btn_retry");
    tap(saying("Yes"));
    EXPECT_TRUE(shows(town::MAIN_BUY_POWER));
    // Entering at level 30 has already passed this stage once, and 10 and 4 runs follow.
    EXPECT_EQ(ixo.user->pve.passedTimes(STAGE), 15);
}

TEST_F(Stage, WhatStandsInTheWayIsToldAndSendsNothing) {
    const StandIn team(team::TEAM);
    // The boss stage itself is still unbeaten and an earlier stage has four stars, so the two
    // screens meet different obstacles.
    enterBefore(BOSS_STAGE, 5,
                [](server::Role& role) { server::findStage(role, STAGE)->set_star(4); });
    open(PVE_BOSS_LEVEL, {.stage = BOSS_STAGE});
    EXPECT_FALSE(shows("img_perfect"));
    tap("btn_sweep_ten");
    EXPECT_TRUE(says("From VIP 4"));
    tap("btn_sweep_once");
    EXPECT_TRUE(says("Win here once"));
    tap("btn_close");

    bool cameBack = false;
    Controller& level = open(PVE_LEVEL, {.stage = STAGE, .turnBack = [&] { cameBack = true; }});
    tap("btn_sweep_once");
    EXPECT_TRUE(says("five stars first"));
    EXPECT_EQ(timesAsked("pve.battle.clear"), 0);
    // Just enough for one fight, so that stamina doesn't keep the team screen from opening.
    setStamina(6);
    tap(*level.getGuideButton("fight_btn").button);
    ASSERT_EQ(team.openings.size(), 1u);
    EXPECT_EQ(team.openings[0].args.stage, STAGE);
    team.openings[0].args.of<CampaignArgs>().turnBack();
    EXPECT_TRUE(cameBack);
}

TEST_F(Stage, ARefusedSweepCostsNothingAndALateOneIsNotLost) {
    enterAt(30);
    const int stamina = player().phypower.val;
    open(PVE_LEVEL, {.stage = STAGE});
    refuse("pve.battle.clear");
    tap("btn_sweep_once");
    EXPECT_FALSE(shows(PVE_SWEEP));
    EXPECT_EQ(player().phypower.val, stamina);
    dismissRefusal();

    // The reply takes 3 seconds and the screen is closed long before it comes. The sweep has to be
    // shown and paid for all the same.
    delay("pve.battle.clear", 3s);
    engine::fingers::tap("btn_sweep_once");
    wait(0.3s);
    ixo.game->closeUI(PVE_LEVEL);
    awaitSweep();
    EXPECT_EQ(player().phypower.val, stamina - 6);
    tap("btn_retry");  // its screen is gone
    // The refused request and the late one make two. The retry adds none, because the screen that
    // it would go through is closed.
    EXPECT_EQ(timesAsked("pve.battle.clear"), 2);
}

TEST_F(Stage, ASweepWhoseReplyIsLostIsShownAfterTheReconnection) {
    enterAt(30);
    ixo.center->checkAutoConnect = true;
    open(PVE_LEVEL, {.stage = STAGE});
    neverAnswer("pve.battle.clear");
    engine::fingers::tap("btn_sweep_once");
    wait(1s);
    // A copy of the role as the server has it once the sweep is done, while the client still knows
    // nothing of it. After the reconnection the client must match it exactly, so gains that were
    // lost or credited twice would show.
    const pb::RoleData swept = role().data();
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    awaitSweep();
    EXPECT_EQ(player().phypower.val, swept.php().val());
    EXPECT_EQ(player().zcoin, swept.wealth().z());
    for (const pb::Item& item : swept.item_list())
        EXPECT_EQ(ixo.user->items.getItemNum(item.id()), item.num());
}

TEST_F(Stage, ASweepCountsItsMonstersForTheTaskThatItIsFor) {
    enterAt(90);
    // Takes the first task that counts monsters and names a stage for it, so the test doesn't hang
    // on one row of the table.
    const TaskRow* task = ixo.data->all<TaskRow>().first([](const TaskRow& row) {
        return row.TAG_1.type == "monster" && !row.NOTE_1.stage.empty();
    });
    ASSERT_TRUE(task);
    // The role may have the task already at this level, and it is given only if it is missing.
    enterAgain([&](server::Role& role) {
        if (!server::findTask(role, task->ID)) server::giveTask(role, *task);
    });
    open(PVE_LEVEL, {.stage = task->NOTE_1.stage[0],
                     .task = SweepAim{.taskId = task->ID, .taskTargetIndex = 1}});
    tap("btn_sweep_ten");
    awaitSweep();
    const std::string need = std::to_string(task->TAG_1.num);
    // Ten runs have to fill the target, and the progress then reads as full: a task that wants 8
    // shows 8/8.
    EXPECT_THAT(text("txt.progress"),
                testing::AllOf(testing::HasSubstr(
                                   ixo.string(ixo.data->get<MonsterRow>(task->TAG_1.id).NAME_ID)),
                               testing::HasSubstr(need + "/" + need)));
}

TEST_F(Stage, ASweepTellsWhatEachRunHasBrought) {
    enter();
    pb::Stage& stage = *role()
                            .data()
                            .mutable_pve()
                            ->mutable_chapter_list(0)
                            ->mutable_fortress_list(0)
                            ->mutable_stage_list(0);
    stage.set_star(5);
    stage.set_pass_num(1);
    server::setLevel(role(), 50);  // too high for these sweeps to bring another
    const int64_t coins = player().zcoin;
    bool over = false;
    const StandIn shown(PVE_SWEEP);
    // Calls the sweep without a stage screen. The different numbers for the task's id and its guid
    // tell which of them ends up in the request: the guid, 5, is sent as task_ins_id.
    sweep(stage.id(), 3, {.task = SweepAim{.taskId = 4, .taskGuid = 5, .taskTargetIndex = 1}},
          [&] { over = true; });
    settle();
    ASSERT_TRUE(over && !shown.openings.empty());
    const PveSweepOptions& swept = shown.openings[0];
    ASSERT_EQ(swept.data.size(), 3u);
    const SweepRun& run = swept.data[0];
    EXPECT_EQ(run.exp, swept.exp);
    EXPECT_GT(run.coin, 0);
    // The runs bring equal coins, so three times the first run's must be the whole gain.
    EXPECT_EQ(player().zcoin, coins + 3 * run.coin);
    // Coins and experience have fields of their own in a run, and its list of items starts above
    // the id of experience.
    for (const ItemCount& item : run.items) EXPECT_GT(item.id, ITEM_EXP_ID);
    EXPECT_EQ(ixo.user->pve.passedTimes(stage.id()), 4);
    EXPECT_EQ(lastAsked<pb::PVEClearReq>("pve.battle.clear").target().task_ins_id(), 5);
}

TEST_F(Stage, AnActivityDoublesWhatItsMarkPromises) {
    enterAt(30);
    // Moves the opening of the calendar back a day at a time until the doubling is on, and gives
    // up after 90 days. The role enters again afterwards, so that it meets the changed calendar.
    for (int days = 0; days < 90 && !server::isDoubleReward(server, 4); ++days)
        server.state<saved::ActivityCalendar>().set_opened(
            server.state<saved::ActivityCalendar>().opened() - server::DAY);
    enterAgain();
    const int64_t coins = player().zcoin;
    open(PVE_LEVEL, {.stage = STAGE});
    tap("btn_sweep_once");
    EXPECT_TRUE(shows("img_double"));
    EXPECT_EQ(player().zcoin, coins + 2 * ixo.data->get<StageRow>(STAGE).Orun);
}

// ---- star chests -------------------------------------------------------------------------------

TEST_F(Stage, AChestIsClaimedOnceAndTheNextOneShows) {
    enterBefore(50020005, 5);  // 20 stars; the chests want 5, 20, 30 and 40
    const int64_t diamonds = player().diamond;
    openMap(2, FERRY_ROAD);
    tap(guided("box2"));
    // A refused claim must leave the chest open to a second try, and the diamonds are credited
    // once for both taps.
    refuse("pve.reward");
    tap("btn_get");
    dismissRefusal();
    tap("btn_get");
    EXPECT_EQ(player().diamond, diamonds + 24);
    back();
    // With the chest for 20 claimed, the screen has moved on to the one for 30, which 20 stars
    // can't open. Going back twice leads over the claimed chest to the first one, which is still
    // waiting and has none before it.
    EXPECT_EQ(text("PveChest.lab_title"), "Chest for 30 stars");
    EXPECT_FALSE(node("btn_get").enabled());
    tap("btn_last");
    EXPECT_EQ(text("btn_get"), "Claimed");
    EXPECT_FALSE(node("btn_get").enabled());
    tap("btn_last");
    EXPECT_FALSE(shows("btn_last"));
    EXPECT_TRUE(node("btn_get").enabled());
    EXPECT_EQ(node("box2.chest").effect(), engine::Effect::Grey);

    enterAgain();
    // Entering again reads the claims back from the server. They are kept by the stars a chest
    // wants, so the second chest is 20 and not 2.
    EXPECT_EQ(ixo.user->pve.getChestInfo(FERRY_ROAD), std::vector{20});
}

TEST_F(Stage, ABareReplyCreditsTheLastChestAsAskedFor) {
    enterAt(30);
    // The reply is empty, so the client has to take the claimed chest from its own request: the
    // fourth one, for 40 stars.
    server.answerWith({{"pve.reward", [](const server::Role&, const pb::PVERewardReq&) {
                            return pb::PVERewardResp();
                        }}});
    open(PVE_CHEST, {.area = FERRY_ROAD, .num = 4});
    EXPECT_FALSE(shows("btn_next"));
    tap("btn_get");
    EXPECT_EQ(text("btn_get"), "Claimed");
    EXPECT_EQ(ixo.user->pve.getChestInfo(FERRY_ROAD), std::vector{40});
}

// ---- ruins -------------------------------------------------------------------------------------

TEST_F(Stage, ARuinOpensStageByStageAndAFightComesBackToItsStage) {
    const StandIn team(team::TEAM);
    enterWithRuin({5});
    open(PVE_RUIN_LEVEL, {.id = RUIN});
    // The third stage is still shut, so this tap doesn't choose it and the battle goes to the
    // second, the first one not yet won.
    tap(item("levels", 2));
    tap("btn_battle");
    back();
    tap(item("levels", 0));
    EXPECT_TRUE(shows("img_got"));
    tap("btn_battle");
    back();
    ASSERT_EQ(team.openings.size(), 2u);
    EXPECT_EQ(team.openings[0].args.stage, RUIN_STAGE + 1);
    // The stage to come back to is 0 when the player chose none, and the chosen stage's id
    // otherwise.
    EXPECT_EQ(team.openings[0].args.of<CampaignArgs>().ruin.value().stage, 0);
    EXPECT_EQ(team.openings[1].args.of<CampaignArgs>().ruin.value().stage, RUIN_STAGE);

    open(PVE_RUIN_LEVEL, {.id = RUIN, .stage = RUIN_STAGE + 2});
    tap("btn_battle");
    EXPECT_TRUE(says("Not open yet"));
    open(PVE_RUIN_LEVEL, {.id = 600160020});  // not found yet
    tap("btn_battle");
    tap("btn_sweep_once");
    EXPECT_EQ(team.openings.size(), 2u);
    // An id that belongs to no ruin makes the screen close itself.
    ixo.game->openUI(PVE_RUIN_LEVEL, {.id = 7});
    EXPECT_TRUE(until([] { return !shows(PVE_RUIN_LEVEL); }));
}

TEST_F(Stage, TheDaysFightsInARuinRunOutAndCanBeBoughtAnew) {
    // Three of the day's five fights are gone, so the first sweep asks for 2 runs although the
    // button stands for 3.
    enterWithRuin({5}, 3);
    enterAgain([](server::Role& role) {
        role.data().mutable_vip_info()->set_vip_level(1);
        server::updateAllowances(role);
    });
    // A reset costs 30, so this is one diamond short. The one given later makes up the price
    // exactly and leaves 0.
    give(ITEM_DIAMOND_ID, 29 - player().diamond);
    setStamina(100);
    ASSERT_EQ(ixo.user->pve.ruinResetLimit, 1);
    open(PVE_RUIN_LEVEL, {.id = RUIN, .stage = RUIN_STAGE});
    tap("btn_sweep_ten");
    awaitSweep();
    EXPECT_EQ(runsAsked(), 2);
    EXPECT_EQ(text("btn_retry.txt"), "Again ×3");
    tap("btn_retry");
    EXPECT_EQ(text("lab_times"), "0/5");
    EXPECT_FALSE(shows("btn_battle"));
    tap("btn_ok");
    EXPECT_TRUE(says("Not enough diamonds."));

    give(ITEM_DIAMOND_ID, 1);
    tap("btn_reset");
    tap("btn_ok");
    EXPECT_EQ(text("lab_times"), "5/5");
    EXPECT_EQ(player().diamond, 0);
    EXPECT_EQ(timesAsked("pve.ruins.reset"), 1);

    // The five bought fights go as 3 and then 2. The second retry finds none left, and as VIP 1
    // allows a single reset a day, the way leads to the VIP screen.
    tap("btn_sweep_ten");
    for (int more = 0; more < 2; ++more) tap("btn_retry");
    tap("PveNoReset.btn_ok");
    EXPECT_TRUE(shows(vip::VIP_PAY));
}

TEST_F(Stage, TheChestOfARuinWantsAllItsStars) {
    // These are 19 of the ruin's 20 stars, one too few for its chest.
    enterWithRuin({5, 5, 5, 4});
    open(PVE_RUIN_LEVEL, {.id = RUIN});
    tap("btn_chest");
    tap("btn_get");
    EXPECT_TRUE(says("It takes more stars"));
    ixo.game->closeUI(common::CHEST);

    enterAgain([](server::Role& role) { server::progressOf(role, RUIN_STAGE + 3).set_star(5); });
    const int64_t diamonds = player().diamond;
    open(PVE_RUIN_LEVEL, {.id = RUIN});
    tap("btn_chest");
    tap("btn_get");
    EXPECT_EQ(player().diamond, diamonds + 60);
    EXPECT_FALSE(shows(common::CHEST));
    EXPECT_FALSE(node("btn_chest").enabled());
    // A ruin's chest is asked for without a number of stars.
    EXPECT_FALSE(lastAsked<pb::PVERewardReq>("pve.reward").has_star());
}

}  // namespace
}  // namespace game::campaign
