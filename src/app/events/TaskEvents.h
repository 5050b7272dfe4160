#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of tasks and achievements.
namespace game {

struct AchievementRecord;
struct TaskRecord;

struct TaskChange {
    const TaskRecord& task;
};
/// The player has taken a task on.
inline constexpr Event<TaskChange> TASK_ADD_NEW{"task.addNew", channel::TASK};
/// Somebody in town has a task to offer.
inline constexpr Event<TaskChange> TASK_ADD_ACCEPT{"task.addAccept", channel::TASK};
inline constexpr Event<TaskChange> TASK_CHANGED{"task.changed", channel::TASK};
/// A task was handed in from the list, and is gone.
inline constexpr Event<TaskChange> TASK_COMPLETE{"task.complete", channel::TASK};

/// The reward waits to be taken, or was taken.
struct AchievementChange {
    const AchievementRecord& achievement;
};
inline constexpr Event<AchievementChange> ACHIEVEMENT_COMPLETED{"achievement.completed",
                                                                channel::TASK};

}  // namespace game
