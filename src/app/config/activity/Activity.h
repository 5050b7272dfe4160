#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A picture in the window of featured activities.
struct ActivityBanner {
    int picture = 0;
    int64_t shown = 0;  ///< an item or a character
    int target = 0;     ///< where a tap leads
    PARTS(ActivityBanner, picture, shown, target)
};

/// One activity and when it runs: see activityRun. What it asks and gives stands in the tables of
/// its kind, from which the server fills what it sends.
struct ActivityRow {
    static constexpr const char* TABLE = "Activity";
    int64_t Activity_ID = 0;
    int64_t Activity_Start = 1;  ///< a day of the server's life, the first being 1, or yyyymmddhh
    int LastTime = 0;            ///< days; 0: for ever
    int Group = 0;               ///< comes back every so many weeks; 0: runs once
    std::vector<ActivityBanner> pic;
    // For the operators' tools.
    int Show = 0;
    int Hide = 0;
    int Hide1 = 0;     ///< unused
    int Hide2 = 0;     ///< unused
    int Platform = 0;  ///< unused
    int Effect = 0;
    int Compensation = 0;  ///< unused
    int Version = 0;       ///< unused
    std::vector<int> Server;
    COLUMNS(ActivityRow, Activity_ID, Activity_Start, LastTime, Group, pic, Show, Hide, Hide1,
            Hide2, Platform, Effect, Compensation, Version, Server)
};

}  // namespace game
