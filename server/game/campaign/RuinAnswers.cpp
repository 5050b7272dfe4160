/*
 * Gives roles the ruins whose conditions they meet, and answers requests to list them, enter them
 * and buy new passes for their stages. `findRuins` runs at login, when the role is raised, and
 * after deeds that can open a ruin; it adds what is missing and notifies the client of each
 * addition. A new day clears the passes and resets counted on every ruin's stages.
 */
#include <algorithm>

#include "app/config/campaign/Fortress_Yiji.h"
#include "app/config/campaign/RuinRules.h"
#include "app/config/goods/ItemIds.h"
#include "proto/pve.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"

namespace server {

namespace {

using game::RuinStep;

pb::RelicList& ruinsOf(Role& role) { return *role.data().mutable_pve()->mutable_relic_list(); }

/// The first that the role hasn't passed, whether it is on its map yet or not.
int64_t currentStage(const Role& role) {
    // Takes the highest id passed, not the number of passes: 1, 2 and 5 give 6. A role that has
    // passed nothing gets 1.
    int64_t passed = 0;
    for (const pb::Chapter& chapter : role.data().pve().chapter_list())
        for (const pb::Fortress& area : chapter.fortress_list())
            for (const pb::Stage& stage : area.stage_list())
                if (stage.pass_num() > 0) passed = std::max(passed, stage.id());
    return passed + 1;
}

/// Gives the role the ruins whose conditions it has come to meet.
void findRuins(Role& role, RuinStep step) {
    pb::RelicList& ruins = ruinsOf(role);
    ruins.set_pass_limit(game::RUIN_PASSES_A_DAY);
    const int64_t stage = currentStage(role);
    for (const auto& row : role.tables().all<game::Fortress_YijiRow>()) {
        // Ruins the role already has are skipped, so this can run any number of times without
        // adding one twice or undoing its progress.
        if (std::ranges::count(ruins.relics(), row.ID, &pb::Relic::id) ||
            !game::openConditions(role.tables(), row.Open_Condition, stage, role.level()).open)
            continue;
        pb::Relic& ruin = *ruins.add_relics();
        ruin.set_id(row.ID);
        ruin.set_is_enter(step);
        // The stages start with nothing but their ids, so stars and counts are 0.
        for (const int64_t id : row.STAGE_LIST) ruin.add_stage_list()->set_id(id);
        pb::PVERelicOpenNotify notify;
        *notify.mutable_relic() = ruin;
        role.tell("pve.ruins.notify", notify);
    }
}

void onDeed(Role& role, const Deed& deed) {
    // The conditions are tested against the current stage and the leader's level, so only these
    // deeds can open something.
    if (deed.kind == Deed::STAGE_WON || deed.kind == Deed::LEADER_LEVEL)
        findRuins(role, game::RUIN_NEW);
}

pb::PVERelicListResp list(const Role& role) {
    pb::PVERelicListResp resp;
    *resp.mutable_relic_list() = role.data().pve().relic_list();
    return resp;
}

pb::PVERelicEnterResp enter(Role& role, const pb::PVERelicEnterReq& req) {
    // A client can't set a ruin back to new, or to a step that doesn't exist.
    require(req.step() == game::RUIN_ANNOUNCED || req.step() == game::RUIN_ENTERED,
            "There is no such way in.");
    pb::Relic& ruin = ruinOf(role, req.relic_id());
    // The higher step stays, so a request that arrives late or twice doesn't take the ruin back.
    ruin.set_is_enter(std::max(ruin.is_enter(), req.step()));
    pb::PVERelicEnterResp resp;
    *resp.mutable_relic() = ruin;
    return resp;
}

pb::PVERelicResetResp reset(Role& role, const pb::PVERelicResetReq& req) {
    pb::Stage& stage = progressOf(role, req.stage_id());
    // A stage without a daily limit counts as having 1 pass left, so it can't be reset.
    require(passesLeft(role, stage).value_or(1) <= 0, "You still have fights left here today.");
    // The price depends on the resets already made today, so it is read before the count goes up:
    // the third reset is priced with 2. No price means no further reset.
    const auto price = game::ruinResetPrice(role.tables(), int(stage.today_reset_num()));
    require(price && stage.today_reset_num() < ruinsOf(role).reset_limit(),
            "No resets are left today.");
    stage.set_today_pass_num(0);
    stage.set_today_reset_num(stage.today_reset_num() + 1);
    pb::PVERelicResetResp resp;
    *resp.mutable_stage() = stage;
    Trade(role, resp).take(game::ITEM_DIAMOND_ID, *price);
    return resp;
}

void renewRuins(Role& role) {
    for (pb::Relic& ruin : *ruinsOf(role).mutable_relics())
        for (pb::Stage& stage : *ruin.mutable_stage_list()) {
            // Clearing the resets too brings the price back to that of the first one. Stars and
            // the chest's flag stay.
            stage.clear_today_pass_num();
            stage.clear_today_reset_num();
        }
}

const Answers ruinAnswers{
    {"pve.ruins.get", list}, {"pve.ruins.enter", enter}, {"pve.ruins.reset", reset}};

// The hooks differ in the step a found ruin starts with: announced when the role is raised, new at
// login and after deeds.
const Hooks ruinHooks{OnLogin{[](Role& role, pb::LoginResp&) { findRuins(role, game::RUIN_NEW); }},
                      OnRaised{[](Role& role) { findRuins(role, game::RUIN_ANNOUNCED); }},
                      OnDeed{onDeed}, OnNewDay{renewRuins}};

}  // namespace

}  // namespace server
