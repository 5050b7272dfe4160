/*
 * Moves tasks between the lists in the player's data, offers in tasks.accepts and tasks taken on
 * in tasks.tasks, and tells which of them concern an NPC or an area. Accepting and submitting look
 * the task up by guid, send a request and touch the lists in the reply, so nothing changes for the
 * player until the server has answered. The queries read the same lists on the spot, without a
 * request, and hand out copies.
 */
#include "app/services/town/TaskManager.h"

#include <algorithm>
#include <iterator>

#include "app/Service.h"
#include "app/events/EventManager.h"
#include "app/events/TownEvents.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/ShowRewards.h"
#include "app/model/UserInfoCache.h"
#include "app/model/town/TaskParsing.h"
#include "app/services/PointUtils.h"
#include "net/Nets.h"
#include "proto/task.pb.h"

namespace game {

namespace {

// Ids share an area when division by this gives the same number: 3001 and 3999 both give 3, while
// 4000 gives 4.
constexpr int64_t CAMPSITES_OF_AN_AREA = 1000;

template <class Test>
std::vector<TaskRecord> those(const TaskList& list, Test test) {
    std::vector<TaskRecord> found;
    std::ranges::copy_if(list.tasks, std::back_inserter(found), test);
    return found;
}

}  // namespace

void TaskManager::accept(int64_t guid, Done done) {
    const TaskRecord* offer = ixo.user->tasks.accepts.get(guid);
    if (!offer) return;
    pb::TaskAcceptReq req;
    req.set_task_id(offer->id);
    req.set_npc_id(offer->accept_npc);
    // The callback keeps the guid and not the offer's pointer, because the list may have changed
    // before the reply comes.
    nets.ask("task.accept", req, [guid, done = std::move(done)](const pb::TaskAcceptResp& resp) {
        // Without a task in the reply the offer stays in the list, and done isn't called.
        if (!resp.has_task()) return;
        const TaskRecord task = parseTask(resp.task());
        ixo.user->tasks.accepts.remove(guid);  // the task taken on may have another guid
        ixo.user->tasks.addNewTask(task);
        ixo.evt->post(TASK_ADD_NEW, {task});
        // The caller gets the guid it asked with, even if the new task has another.
        if (done) done(guid);
    });
}

void TaskManager::submit(int64_t guid, Done done) {
    const TaskRecord* task = ixo.user->tasks.tasks.get(guid);
    if (!task) return;
    pb::TaskSubmitReq req;
    req.set_task_id(task->id);
    req.set_task_ins_id(task->guid);
    nets.ask("task.submit", req, [guid, done = std::move(done)](const pb::TaskSubmitResp& resp) {
        ixo.user->tasks.remove(guid);
        if (resp.has_rsync()) showRewards(syncGeneral(resp.rsync()));
        ixo.audio->playCommon(sound::TASK_DONE);
        // Follows the removal, so that the task just handed in is out of the list by then.
        ixo.point->updateTaskFlag();
        if (done) done(guid);
    });
}

std::vector<TaskRecord> TaskManager::getAcceptTasks(int64_t npc) const {
    return those(ixo.user->tasks.accepts,
                 [npc](const TaskRecord& task) { return task.accept_npc == npc; });
}

std::vector<TaskRecord> TaskManager::getCompleteTasks(int64_t npc) const {
    return those(ixo.user->tasks.tasks, [npc](const TaskRecord& task) {
        return task.submit_npc == npc && task.is_completed;
    });
}

bool TaskManager::hasAcceptTask(int64_t campsite) const {
    return std::ranges::any_of(ixo.user->tasks.accepts.tasks, [campsite](const TaskRecord& task) {
        return task.camp_id / CAMPSITES_OF_AN_AREA == campsite / CAMPSITES_OF_AN_AREA;
    });
}

const Service taskManager{&Registry::tasks};

}  // namespace game
