#pragma once

#include <string>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// One task of the carnival, which opens a new page of tasks on each of its five days.
struct Activity_CarnivalRow {
    static constexpr const char* TABLE = "Activity_Carnival";
    int Index = 0;
    int64_t Activity_ID = 0;
    int Days = 0;      ///< of the player's own carnival
    int TabType = 0;   ///< the tab that lists it
    int TaskType = 0;  ///< a goal kind of the table Format
    std::vector<int64_t> Para;
    std::vector<ItemCount> Reward;
    std::string Dsr;  ///< for designers
    COLUMNS(Activity_CarnivalRow, Index, Activity_ID, Days, TabType, TaskType, Para, Reward, Dsr)
};

struct Activity_Festival_CarnivalRow : Activity_CarnivalRow {
    static constexpr const char* TABLE = "Activity_Festival_Carnival";
};

}  // namespace game
