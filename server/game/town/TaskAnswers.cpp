// Taking tasks on and handing them in.
#include "server/game/Answers.h"
#include "server/game/Trade.h"
#include "server/game/town/Tasks.h"

namespace server {

namespace {

pb::TaskAcceptResp accept(Role& role, const pb::TaskAcceptReq& req) {
    pb::TaskAcceptResp resp;
    *resp.mutable_task() = acceptTask(role, req.task_id(), req.npc_id());
    return resp;
}

pb::TaskSubmitResp submit(Role& role, const pb::TaskSubmitReq& req) {
    const pb::Task* task = findTask(role, req.task_id());
    require(task && task->ins_id() == req.task_ins_id(), "You have no such task.");
    require(task->type() != int(game::TaskType::JOB), "The change of calling ends that task.");
    pb::TaskSubmitResp resp;
    Trade trade(role, resp);
    handIn(role, req.task_id(), trade);
    // After the reply, so that the player reads of the next task when this one is gone.
    role.world.after(0, [name = role.username()](World& world) { openTasks(world.role(name)); });
    return resp;
}

const Answers taskAnswers{{"task.accept", accept}, {"task.submit", submit}};

}  // namespace

}  // namespace server
