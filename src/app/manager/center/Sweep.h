#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/config/Values.h"
#include "app/model/TaskListData.h"

namespace game {

/// What one run through a stage has brought.
struct SweepRun {
    std::vector<ItemCount> items;  ///< by their ids
    int64_t exp = 0;               ///< for the leader
    int64_t coin = 0;
};

/// What a player sweeps for: so many of an item, or a target of a task.
struct SweepAim {
    ItemCount item;
    int64_t taskId = 0;  ///< 0: the item
    int64_t taskGuid = 0;
    int taskTargetIndex = 0;  ///< from 1
};

/// Of "PveSweep".
struct PveSweepOptions {
    // From who sweeps.
    std::optional<SweepAim> task;
    std::function<void()> onRetry;
    std::string retryStr;  ///< on the button that sweeps again
    bool isRuin = false;

    // From the server.
    std::vector<SweepRun> data;
    SweepRun extra;  ///< for all runs together
    int exp = 0;     ///< for the leader, from each run
    std::optional<TaskRecord> info;
};

/// Passes a mastered stage several times without a fight, and shows what came of it. Posts
/// BATTLE_SWEEP_SUCCESS.
void sweep(int64_t stage, int times, PveSweepOptions shown = {}, std::function<void()> done = {});

}  // namespace game
