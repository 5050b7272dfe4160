// The leader changes his calling, or rises to its next form.
#include "app/config/heroes/JobRules.h"
#include "app/config/heroes/LeaderIds.h"
#include "proto/growth.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Callings.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/town/Tasks.h"

namespace server {

namespace {

/// Where a task stands before the next form, the change hands it in. Any other change is free: the
/// first calling, and those of the developer panel.
pb::LeaderClassChangeResp changeJob(Role& role, const pb::LeaderClassChangeReq& req) {
    const auto& now = rowOf<game::CharacterRow>(role.tables(), role.data().leader().id());
    const auto& next = rowOf<game::CharacterRow>(role.tables(), req.class_id());
    require(next.AI_Type == game::AiType::LEADER, "Nobody can become that.");
    pb::LeaderClassChangeResp resp;
    Trade trade(role, resp);
    const int64_t task =
        game::jobTask(role.tables(), now.Job_Type, int(role.data().leader().evolve()),
                      game::getChangeJob(now.ID));
    if (task && next.ID == now.ID + 1) handIn(role, task, trade);
    become(role, next);
    openJobTask(role);
    updatePower(role);
    report(role, Deed{Deed::LEADER_JOB, next.ID});
    *resp.mutable_leader() = role.data().leader();
    return resp;
}

const Answers callingAnswers{{"change.job", changeJob}};

const Hooks callingHooks{OnLogin{[](Role& role, pb::LoginResp&) { openJobTask(role); }}};

}  // namespace

}  // namespace server
