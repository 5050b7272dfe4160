/*
 * Turns a press on a sweep button into a request that clears a stage several times without a
 * fight, and then into the result screen. trySweep gathers the player's rank, stamina, stars and
 * passes into a plan, then either tells what stands in the way or calls sweep. When the reply
 * arrives, the shared player data is brought up to date before the screen opens and
 * BATTLE_SWEEP_SUCCESS goes out, so whoever reacts to either reads the new state.
 */
#include "app/module/campaign/stage/Sweep.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/campaign/SweepRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/events/CampaignEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/model/ResourceSync.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/CampaignParsing.h"
#include "app/model/campaign/PveData.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/parse/Take.h"
#include "app/model/town/TaskParsing.h"
#include "app/module/campaign/stage/Stages.h"
#include "net/Nets.h"
#include "proto/pve.pb.h"

namespace game::campaign {

namespace {

// Experience and coin are assigned, not added up, so the last entry of each id counts; everything
// else goes to the item list.
SweepRun parseClearStruct(const pb::Drops& message) {
    SweepRun run;
    for (const pb::Item& drop : message.drops()) {
        if (drop.id() == ROLE_EXP_ID)
            run.exp = drop.num();
        else if (drop.id() == ITEM_COIN_ID)
            run.coin = drop.num();
        else
            run.items.push_back({drop.id(), drop.num()});
    }
    // Equal ids are not merged and keep the order of the message: ids 7, 3, 7 become 3, 7, 7.
    std::ranges::stable_sort(run.items, {}, &ItemCount::id);
    return run;
}

// Fills the options for the result screen and the player data in one go. The leader and the task
// are touched only if the reply carries them; without a task, info stays as the caller passed it.
void onSweepRes(const pb::PVEClearResp& resp, PveSweepOptions& shown) {
    shown.data = parseEach(resp.clear_list(), parseClearStruct);
    shown.extra = parseClearStruct(resp.ext_drop());
    if (resp.has_leader()) syncLeader(resp.leader());
    syncGeneral(resp.rsync());
    ixo.user->pve.syncStage(parseStage(resp.stage()), true);
    if (resp.has_task()) shown.info = parseTask(resp.task());
}

// An empty passesLeft means that the stage is no ruin and has no such limit to hand to the plan.
SweepPlan sweepOf(const StageRow& stage, int runs, std::optional<int> passesLeft) {
    return planSweep({.vip = ixo.user->role.vip_level,
                      .level = ixo.user->leader.level,
                      .stamina = ixo.user->role.phypower.val,
                      .cost = stage.Stamina,
                      .passed = ixo.user->pve.passedTimes(stage.Stage_ID) > 0,
                      .stars = ixo.user->pve.getStarCount(stage.Stage_ID),
                      .passesLeft = passesLeft},
                     runs);
}

}  // namespace

void sweep(int64_t stage, int times, PveSweepOptions shown, std::function<void()> done) {
    if (nets.socket.waits("pve.battle.clear")) return;  // a double tap
    pb::PVEClearReq req;
    req.set_stage_id(stage);
    req.set_num(times);
    // A task id of zero counts as no task: such an aim names just an item, which the result screen
    // can show without the server's help.
    if (shown.task && shown.task->taskId) {
        req.mutable_target()->set_task_id(shown.task->taskId);
        req.mutable_target()->set_task_ins_id(shown.task->taskGuid);
        req.mutable_target()->set_target_idx(shown.task->taskTargetIndex);
    }
    // The experience shown for a run equals the stage's stamina cost. For an unknown stage the
    // caller's value stays.
    if (const StageRow* row = findStage(*ixo.data, stage)) shown.exp = row->Stamina;
    // The captures are copies because the reply comes after this call has returned; mutable lets
    // onSweepRes write into the captured options.
    nets.ask("pve.battle.clear", req, [=](const pb::PVEClearResp& resp) mutable {
        onSweepRes(resp, shown);
        ixo.game->openUI(PVE_SWEEP, shown);
        ixo.evt->post(BATTLE_SWEEP_SUCCESS);
        if (done) done();
    });
}

void trySweep(const StageRow& stage, SweepOrder order) {
    const bool isRuin = order.passesLeft.has_value();
    const SweepPlan plan = sweepOf(stage, order.runs, order.passesLeft);
    switch (plan.obstacle) {
        case SweepObstacle::RANK:
            return ixo.game->showTip(
                ixo.text(isRuin ? "campaign.sweep_three_from" : "campaign.sweep_ten_from"));
        case SweepObstacle::NEVER_PASSED:
            return ixo.game->showTip(ixo.text("campaign.win_once_first"));
        case SweepObstacle::NO_PASS_LEFT:
            // An order that sets passesLeft must set noPassLeft too, as it is called here without
            // a test.
            return order.noPassLeft();
        case SweepObstacle::STARS:
            return ixo.game->showTip(ixo.text("campaign.win_five_stars_first"));
        case SweepObstacle::STAMINA:
            return offerStamina();
        case SweepObstacle::NONE:
            // The plan's run count is what gets requested, while the retry label names the count
            // that was ordered, since retry repeats the button's own action.
            return sweep(stage.Stage_ID, plan.runs,
                         {.task = order.task,
                          .onRetry = std::move(order.retry),
                          .retryStr = ixo.text("battle.fight_again_times", order.runs),
                          .isRuin = isRuin});
    }
}

}  // namespace game::campaign
