/*
 * Holds the player's tasks and those on offer, in lists that are searched by guid or id. Taking a
 * task on moves it out of the offers. Whenever a task is added or synced through TaskListData, its
 * completion is worked out anew from its progress entries, and the red point checks read that
 * stored flag.
 */
#include "app/model/town/TaskListData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Sounds.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"

namespace game {

namespace {

// A task without progress entries counts as done, because all_of is true for an empty list.
bool isDone(const TaskRecord& task) {
    return std::all_of(task.targeting.begin(), task.targeting.end(),
                       [](const TaskProgress& target) { return target.is_completed; });
}

bool wantsAttention(const TaskRecord& task) {
    return task.is_completed && task.type != TaskType::JOB;
}

std::string nameOf(const TaskRecord& task) {
    // The server's own detail wins over the Task table. With neither the name is empty, and
    // addNewTask then posts no notice.
    if (task.detail) return task.detail->name;
    const TaskRow* row = ixo.data->find<TaskRow>(task.id);
    return row ? ixo.string(row->NAME_ID) : "";
}

}  // namespace

const TaskRecord* TaskList::get(int64_t key) const {
    // The key is compared with both numbers; the first match in list order wins.
    const auto found = std::find_if(tasks.begin(), tasks.end(), [&](const TaskRecord& task) {
        return task.guid == key || task.id == key;
    });
    return found == tasks.end() ? nullptr : &*found;
}

TaskRecord* TaskList::get(int64_t key) {
    return const_cast<TaskRecord*>(std::as_const(*this).get(key));
}

bool TaskList::add(TaskRecord task) {
    if (has(task.guid)) return false;
    tasks.push_back(std::move(task));
    return true;
}

bool TaskList::remove(int64_t key) {
    const TaskRecord* task = get(key);
    if (task) tasks.erase(tasks.begin() + (task - tasks.data()));
    return task;
}

bool TaskList::sync(TaskRecord task) {
    TaskRecord* known = get(task.guid);
    if (known) *known = std::move(task);
    return known;
}

void TaskListData::addNewTask(TaskRecord task) {
    accepts.remove(task.guid);
    task.is_completed = isDone(task);
    // Read before the task is moved into the list, which may empty its detail.
    const std::string name = nameOf(task);
    tasks.add(std::move(task));
    if (!name.empty())
        ixo.evt->post(PLAYER_NOTICE, {ixo.text("task.new_task", name), sound::NEW_TASK});
}

bool TaskListData::sync(TaskRecord task) {
    task.is_completed = isDone(task);
    return tasks.sync(std::move(task));
}

bool TaskListData::isTaskCompleted(int64_t key) const {
    const TaskRecord* task = tasks.get(key);
    return task && task->is_completed;
}

bool TaskListData::checkRedPoint() const {
    return std::any_of(tasks.tasks.begin(), tasks.tasks.end(), wantsAttention);
}

bool TaskListData::checkInRedPointList(const TaskRecord& task) const {
    // Judges the stored record, as the caller's copy may carry an older flag.
    const TaskRecord* held = tasks.get(task.guid);
    return held && wantsAttention(*held);
}

}  // namespace game
