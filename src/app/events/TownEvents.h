#pragma once

#include <vector>

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News for the town, of tasks and achievements, and of the hall.
namespace game {

// ---- The town

/// Other pets follow the leader.
inline constexpr Event<> MAIN_CHANGE_FOLLOW_PETS{"main.change.follow.pets"};

/// The menu's buttons have come or gone, and a guide's hand that points at them has to follow.
struct WeakGuide {
    bool enable = true;
};
inline constexpr Event<WeakGuide> WEAK_GUIDE_ENABLE{"weak.guide.enable"};

// ---- Tasks and achievements

struct AchievementRecord;
struct TaskRecord;

struct TaskChange {
    const TaskRecord& task;  ///< unused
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

// ---- The hall and its garden

struct GardenEntry;

/// The hall draws its red points anew.
inline constexpr Event<> UPDATEA_HALL_POINT{"update.hall.point", channel::GLOBAL};
/// An achievement was claimed, and the records know it.
inline constexpr Event<> GET_ACHI_REWARD_RESP{"get.achi.reward.resp", channel::GLOBAL};

struct GardenPets {
    const std::vector<GardenEntry>& list;
};
inline constexpr Event<GardenPets> ADD_GARDEN_PET{"add.garden.pet", channel::GARDEN};
/// Gifts were taken; these pets have the times of their next ones.
inline constexpr Event<GardenPets> GET_REWARD_GARDEN_PET{"get.reward.garden.pet", channel::GARDEN};

struct GardenLeaver {
    int64_t id = 0;
};
inline constexpr Event<GardenLeaver> REMOVE_GARDEN_PET{"remove.garden.pet", channel::GARDEN};

}  // namespace game
