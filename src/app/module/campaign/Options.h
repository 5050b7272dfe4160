#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/config/table/Values.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/town/TaskListData.h"

/// The campaign map and its stages.
namespace game::campaign {

struct PveOptions {
    int chapter = 0;   ///< to zoom into at once; 0 for the world map
    int64_t area = 0;  ///< and then this row of Fortress
    /// Takes the place of the way back to the town; both are 0 from the world map.
    std::function<void(int chapter, int64_t area)> onClose;
    std::function<void()> onViewLoaded;
};
inline constexpr Screen<PveOptions> PVE{"Pve"};

/// What one run through a stage has brought.
struct SweepRun {
    std::vector<ItemCount> items;  ///< by their ids
    int64_t exp = 0;               ///< unused: for the leader
    int64_t coin = 0;
};

/// What a player sweeps for: so many of an item, or a target of a task.
struct SweepAim {
    ItemCount item;
    int64_t taskId = 0;  ///< 0: the item
    int64_t taskGuid = 0;
    int taskTargetIndex = 0;  ///< from 1
};

struct LevelOptions {
    int64_t stage = 0;                    ///< a row of Stage
    std::optional<SweepAim> task = {};    ///< handed on to sweeps
    std::function<void()> turnBack = {};  ///< after a fight, in place of the way back to the map
};
inline constexpr Screen<LevelOptions> PVE_LEVEL{"PveLevel"};
inline constexpr Screen<LevelOptions> PVE_BOSS_LEVEL{"PveBossLevel"};

/// The star chests of an area; its stars and the taken chests are read from the records.
struct ChestOptions {
    int64_t area = 0;  ///< a row of Fortress
    int num = 1;       ///< the chest to show first, from 1
};
inline constexpr Screen<ChestOptions> PVE_CHEST{"PveChest"};

struct RuinLevelOptions {
    int64_t id = 0;     ///< a row of Fortress_Yiji
    int64_t stage = 0;  ///< to show first; 0 leaves it to the screen
    std::optional<SweepAim> task = {};
};
inline constexpr Screen<RuinLevelOptions> PVE_RUIN_LEVEL{"PveRuinLevel"};

/// A ruin that the player hasn't found yet.
struct RuinGlanceOptions {
    int64_t ruin = 0;  ///< a row of Fortress_Yiji
};
inline constexpr Screen<RuinGlanceOptions> PVE_RUIN_GLANCE{"PveRuinGlance"};

/// Offers the day's fights on a ruin's stage anew, for diamonds.
struct ResetOptions {
    int reset = 0;  ///< how often that was done today
    std::function<void(bool confirmed)> cb = {};
};
inline constexpr Screen<ResetOptions> PVE_RESET{"PveReset"};
inline constexpr Screen<> PVE_NO_RESET{"PveNoReset"};

struct PveSweepOptions {
    // From the caller.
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
inline constexpr Screen<PveSweepOptions> PVE_SWEEP{"PveSweep"};

}  // namespace game::campaign
