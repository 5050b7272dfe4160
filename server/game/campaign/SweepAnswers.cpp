// A stage that is mastered is won again without a fight.
#include <map>

#include "app/config/campaign/CampaignRules.h"
#include "app/config/campaign/SweepRules.h"
#include "app/config/goods/ItemIds.h"
#include "proto/pve.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/town/Tasks.h"

namespace server {

namespace {

// Gathers what the sweep rules need to know and turns the plan's obstacle into a refusal. It
// changes nothing itself, so the caller must run it before taking stamina or counting wins.
void requireSweep(Role& role, const pb::Stage& stage, const game::StageRow& row, int64_t runs) {
    using game::SweepObstacle;
    const game::SweepFacts facts{.vip = int(role.data().vip_info().vip_level()),
                                 .level = role.level(),
                                 .stamina = int(Trade(role).has(game::ITEM_PHYPOWER_ID)),
                                 .cost = row.Stamina,
                                 .passed = stage.pass_num() > 0,
                                 .stars = int(stage.star()),
                                 .passesLeft = passesLeft(role, stage)};
    // The optional is tested for being there, not for its number: a ruin with 0 fights left still
    // gets the ruin's bound. The check also comes before `runs` is narrowed to int.
    require(runs >= 1 && runs <= (facts.passesLeft ? game::MOST_RUIN_SWEEPS : game::MOST_SWEEPS),
            "That many times can't be.");
    const game::SweepPlan plan = game::planSweep(facts, int(runs));
    require(plan.obstacle != SweepObstacle::RANK, "You can only sweep once at a time yet.");
    require(plan.obstacle != SweepObstacle::NEVER_PASSED && plan.obstacle != SweepObstacle::STARS,
            "This stage isn't mastered yet.");
    // Without a limit, `runs` is compared with itself and passes. A ruin with 2 fights left
    // refuses 3.
    require(facts.passesLeft.value_or(runs) >= runs, "No fights are left today.");
    // A plan for fewer runs than asked is refused, not shortened.
    require(plan.runs == runs, "You are too tired.");
}

/// Every monster of the stage falls in each run.
void reportSwept(Role& role, const game::StageRow& row, int64_t runs) {
    // Summed over the waves, so a kind of monster is reported once: two of a kind swept three
    // times count 6. Zero entries in a wave are skipped.
    std::map<int64_t, int64_t> slain;
    for (const std::vector<int64_t>& wave : row.Monster_List)
        for (const int64_t monster : wave)
            if (monster) slain[monster] += runs;
    for (const auto& [monster, count] : slain) report(role, {Deed::MONSTER_SLAIN, monster, count});
}

/// No party fights, so the pets' experience comes on top, for their pool.
pb::PVEClearResp sweep(Role& role, const pb::PVEClearReq& req) {
    pb::Stage& stage = progressOf(role, req.stage_id());
    // Looked up by the progress entry's id, not the requested one, since a first-time variant can
    // lead to its usual stage. Costs and drops then come from that stage.
    const game::StageRow& row = *game::findStage(role.tables(), stage.id());
    requireSweep(role, stage, row, req.num());

    pb::PVEClearResp resp;
    Trade trade(role, resp);
    // Paid once for all runs: 3 runs at 6 stamina take 18.
    trade.take(game::ITEM_PHYPOWER_ID, row.Stamina * req.num());
    *resp.mutable_stage() = countVictories(role, stage, int(req.num()), ALL_STARS);
    // Each run rolls anew and has its own entry in the answer.
    for (int64_t run = 0; run < req.num(); ++run) {
        const pb::Drops& won = *resp.add_clear_list() = rollDrops(role, row);
        for (const pb::Item& drop : won.drops()) trade.give(drop.id(), drop.num());
    }
    // The extra drop shows what the trade has just given; it doesn't give it a second time.
    if (const int64_t exp = row.ADDITIONAL_REWARD * req.num()) {
        trade.give(game::PET_EXP_ID, exp);
        pb::Item& extra = *resp.mutable_ext_drop()->add_drops();
        extra.set_id(game::PET_EXP_ID);
        extra.set_num(exp);
    }
    reportSwept(role, row, req.num());
    // Looked up after the deeds are reported, so whatever they change in the task is in the
    // answer.
    if (const pb::Task* task = findTask(role, req.target().task_id())) *resp.mutable_task() = *task;
    *resp.mutable_leader() = role.data().leader();
    return resp;
}

const Answers sweepAnswers{{"pve.battle.clear", sweep}};

}  // namespace

}  // namespace server
