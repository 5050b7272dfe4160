/*
 * Answers requests to sweep a mastered stage and to open star chests. A sweep is checked as a
 * whole first; then the stamina is taken, the victories are counted, drops are rolled for each run
 * and the slain monsters are reported. A chest is marked as opened in the role's progress before
 * its reward is handed out. On a new day, the counts of today's passes in the campaign's areas
 * start again.
 */
#include <algorithm>
#include <map>

#include "app/config/campaign/CampaignRules.h"
#include "app/config/goods/ItemIds.h"
#include "proto/pve.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/town/Tasks.h"

namespace server {

namespace {

// ---- Sweeps

void requireSweep(Role& role, const pb::Stage& stage, const game::StageRow& row, int64_t runs) {
    using game::SweepObstacle;
    const game::SweepFacts facts{.vip = int(role.data().vip_info().vip_level()),
                                 .level = role.level(),
                                 .stamina = int(Trade(role).has(game::ITEM_PHYPOWER_ID)),
                                 .cost = row.Stamina,
                                 .passed = stage.pass_num() > 0,
                                 .stars = int(stage.star()),
                                 .passesLeft = passesLeft(role, stage)};
    // `passesLeft` is empty for a stage without a daily limit. The test asks whether there is a
    // value, not whether it is above 0, so a limited stage with no passes left still gets the
    // ruins' maximum. The range is settled before `runs` is narrowed to int below.
    require(runs >= 1 && runs <= (facts.passesLeft ? game::MOST_RUIN_SWEEPS : game::MOST_SWEEPS),
            "That many times can't be.");
    const game::SweepPlan plan = game::planSweep(facts, int(runs));
    require(plan.obstacle != SweepObstacle::RANK, "You can only sweep once at a time yet.");
    require(plan.obstacle != SweepObstacle::NEVER_PASSED && plan.obstacle != SweepObstacle::STARS,
            "This stage isn't mastered yet.");
    // Without a daily limit the request is compared with itself and passes. With 2 passes left, a
    // request for 3 is refused, not cut down to 2.
    require(facts.passesLeft.value_or(runs) >= runs, "No fights are left today.");
    // The plan may allow fewer runs than asked for; a sweep is done in full or not at all.
    require(plan.runs == runs, "You are too tired.");
}

/// Every monster of the stage falls in each run.
void reportSwept(Role& role, const game::StageRow& row, int64_t runs) {
    // A 0 in a wave is an empty slot. A monster that stands in two waves counts 6 after 3 runs, in
    // a single report.
    std::map<int64_t, int64_t> slain;
    for (const std::vector<int64_t>& wave : row.Monster_List)
        for (const int64_t monster : wave)
            if (monster) slain[monster] += runs;
    for (const auto& [monster, count] : slain) report(role, {Deed::MONSTER_SLAIN, monster, count});
}

/// No party fights, so the pets' experience comes on top, for their pool.
pb::PVEClearResp sweep(Role& role, const pb::PVEClearReq& req) {
    pb::Stage& stage = progressOf(role, req.stage_id());
    // Looked up by the id of the progress entry rather than by the requested one, so that cost,
    // drops and monsters all belong to the stage that is counted.
    const game::StageRow& row = *game::findStage(role.tables(), stage.id());
    requireSweep(role, stage, row, req.num());

    pb::PVEClearResp resp;
    Trade trade(role, resp);
    trade.take(game::ITEM_PHYPOWER_ID, row.Stamina * req.num());
    *resp.mutable_stage() = countVictories(role, stage, int(req.num()), ALL_STARS);
    // Each run rolls anew and gets its own entry in the reply, so three runs show three separate
    // sets of drops.
    for (int64_t run = 0; run < req.num(); ++run) {
        const pb::Drops& won = *resp.add_clear_list() = rollDrops(role, row);
        for (const pb::Item& drop : won.drops()) trade.give(drop.id(), drop.num());
    }
    // Skipped when the stage has no such reward, so the reply doesn't show an extra drop of 0.
    if (const int64_t exp = row.ADDITIONAL_REWARD * req.num()) {
        trade.give(game::PET_EXP_ID, exp);
        pb::Item& extra = *resp.mutable_ext_drop()->add_drops();
        extra.set_id(game::PET_EXP_ID);
        extra.set_num(exp);
    }
    reportSwept(role, row, req.num());
    // Copied after the reports above, so that the reply includes any progress they have brought to
    // the task. An unknown task is left out.
    if (const pb::Task* task = findTask(role, req.target().task_id())) *resp.mutable_task() = *task;
    *resp.mutable_leader() = role.data().leader();
    return resp;
}

// ---- Chests

template <class Stages>
int starsOn(const Stages& stages) {
    int stars = 0;
    for (const pb::Stage& stage : stages) stars += int(stage.star());
    return stars;
}

// An area has several chests, told apart by the stars they need, and `phase_reward` lists those
// already opened. The stars of all its stages add up: 5 and 3 make 8, too few for a chest at 10.
// The result refers to the table row, and the caller gives the reward.
const game::StarChest& openAreaChest(Role& role, const game::FortressRow& row, int64_t star) {
    const auto chest = std::ranges::find(row.PHASE_REWARD, star, &game::StarChest::star);
    require(chest != row.PHASE_REWARD.end(), "There is no such chest.");
    pb::Fortress& area = openArea(role, row);
    require(!std::ranges::count(area.phase_reward(), star), "This chest is empty.");
    require(starsOn(area.stage_list()) >= star, "It takes more stars to open this.");
    area.add_phase_reward(star);
    return *chest;
}

// A ruin has a single chest, so one flag is enough and the star number of the request plays no
// part.
const game::StarChest& openRuinChest(Role& role, int64_t id) {
    pb::Relic& ruin = ruinOf(role, id);
    const game::StarChest& chest = rowOf<game::Fortress_YijiRow>(role.tables(), id).PHASE_REWARD;
    require(!ruin.reward_flag(), "This chest is empty.");
    require(starsOn(ruin.stage_list()) >= chest.star, "It takes more stars to open this.");
    ruin.set_reward_flag(1);
    return chest;
}

pb::PVERewardResp openChest(Role& role, const pb::PVERewardReq& req) {
    // The id may mean an area or a ruin. Areas are tried first, and whatever isn't one is taken
    // for a ruin.
    const auto* area = role.tables().find<game::FortressRow>(req.id());
    const game::StarChest& chest =
        area ? openAreaChest(role, *area, req.star()) : openRuinChest(role, req.id());
    pb::PVERewardResp resp;
    resp.set_id(req.id());
    resp.set_star(req.star());
    Trade(role, resp).give(chest.reward);
    return resp;
}

// Only today's counts go; stars and total passes stay, since sweeps and chests depend on them. The
// ruins' stages are kept in another list and aren't touched here.
void renewStages(Role& role) {
    for (pb::Chapter& chapter : *role.data().mutable_pve()->mutable_chapter_list())
        for (pb::Fortress& area : *chapter.mutable_fortress_list())
            for (pb::Stage& stage : *area.mutable_stage_list()) stage.clear_today_pass_num();
}

const Answers campaignAnswers{
    {"pve.battle.clear", sweep},
    {"pve.reward", openChest},
};

const Hooks campaignHooks{OnNewDay{renewStages}};

}  // namespace

}  // namespace server
