#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of tasks.
namespace game {

struct TaskRecord;

struct TaskChange {
    const TaskRecord& task;
};
/// The player has taken a task on.
inline constexpr Event<TaskChange> TASK_ADD_NEW{"task.addNew", channel::TASK};
/// Somebody in town has a task to offer.
inline constexpr Event<TaskChange> TASK_ADD_ACCEPT{"task.addAccept", channel::TASK};
inline constexpr Event<TaskChange> TASK_CHANGED{"task.changed", channel::TASK};

}  // namespace game
