/*
 * Sweeps a stage the player has mastered: it pays the stamina, rolls the drops of each run without
 * a fight and counts the runs. The stage's progress comes from the role and its cost from the
 * tables, and both must exist. A hook clears the daily counts when a new day begins.
 */
#include "app/config/CampaignRules.h"
#include "app/config/ItemIds.h"
#include "proto/pve.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Stages.h"
#include "server/game/Trade.h"

namespace server {

namespace {

pb::PVEClearResp sweep(Role& role, const pb::PVEClearReq& req) {
    constexpr int MOST = 10;
    pb::Stage* stage = findStage(role, req.stage_id());
    const game::StageRow* row = game::findStage(role.tables(), req.stage_id());
    require(stage && row, "You haven't been there.");
    require(stage->star() >= ALL_STARS, "This stage isn't mastered yet.");
    require(req.num() >= 1 && req.num() <= MOST, "That many times can't be.");

    pb::PVEClearResp resp;
    Trade trade(role, resp);
    // The runs are paid for together before the first roll: 5 runs at 6 stamina take 30.
    trade.take(game::ITEM_PHYPOWER_ID, row->Stamina * req.num());
    for (int64_t run = 0; run < req.num(); ++run) {
        // Each run rolls for itself and has its own entry in the reply.
        const pb::Drops& won = *resp.add_clear_list() = rollDrops(role, *row);
        for (const pb::Item& drop : won.drops()) trade.give(drop.id(), drop.num());
    }
    resp.mutable_ext_drop();
    stage->set_pass_num(stage->pass_num() + req.num());
    stage->set_today_pass_num(stage->today_pass_num() + req.num());
    // One deed stands for the whole sweep and carries the number of runs. The stage and leader are
    // copied after it, so the reply shows the new counts.
    report(role, {Deed::STAGE_WON, stage->id(), req.num(), stage->star()});
    *resp.mutable_stage() = *stage;
    *resp.mutable_leader() = role.data().leader();
    return resp;
}

// Only the day's count is cleared; the lifetime count in pass_num stays.
void renewStages(Role& role) {
    for (pb::Chapter& chapter : *role.data().mutable_pve()->mutable_chapter_list())
        for (pb::Fortress& area : *chapter.mutable_fortress_list())
            for (pb::Stage& stage : *area.mutable_stage_list()) stage.clear_today_pass_num();
}

const Answers campaignAnswers{
    {"pve.battle.clear", sweep},
    {"tower.giveup", [](const Role&) { return pb::ClimbTowerGiveupRewardResp(); }},
};

const Hooks campaignHooks{OnNewDay{renewStages}};

}  // namespace

}  // namespace server
