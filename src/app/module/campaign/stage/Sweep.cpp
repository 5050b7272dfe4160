#include "app/module/campaign/stage/Sweep.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/events/CampaignEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/model/ResourceSync.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/CampaignParsing.h"
#include "app/model/campaign/PveData.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/parse/Take.h"
#include "app/model/town/TaskParsing.h"
#include "net/Nets.h"
#include "proto/pve.pb.h"

namespace game::campaign {

namespace {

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
    std::ranges::stable_sort(run.items, {}, &ItemCount::id);
    return run;
}

void onSweepRes(const pb::PVEClearResp& resp, PveSweepOptions& shown) {
    shown.data = parseEach(resp.clear_list(), parseClearStruct);
    shown.extra = parseClearStruct(resp.ext_drop());
    if (resp.has_leader()) syncLeader(resp.leader());
    syncGeneral(resp.rsync());
    ixo.user->pve.syncStage(parseStage(resp.stage()), true);
    if (resp.has_task()) shown.info = parseTask(resp.task());
}

}  // namespace

void sweep(int64_t stage, int times, PveSweepOptions shown, std::function<void()> done) {
    if (nets.socket.waits("pve.battle.clear")) return;  // a double tap
    pb::PVEClearReq req;
    req.set_stage_id(stage);
    req.set_num(times);
    if (shown.task && shown.task->taskId) {
        req.mutable_target()->set_task_id(shown.task->taskId);
        req.mutable_target()->set_task_ins_id(shown.task->taskGuid);
        req.mutable_target()->set_target_idx(shown.task->taskTargetIndex);
    }
    if (const StageRow* row = findStage(*ixo.data, stage)) shown.exp = row->Stamina;
    nets.ask("pve.battle.clear", req, [=](const pb::PVEClearResp& resp) mutable {
        onSweepRes(resp, shown);
        ixo.game->openUI(PVE_SWEEP, shown);
        ixo.evt->post(BATTLE_SWEEP_SUCCESS);
        if (done) done();
    });
}

}  // namespace game::campaign
