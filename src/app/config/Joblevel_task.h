#pragma once

#include "app/config/Values.h"

namespace game {

/// A task that stands in the leader's way to the next grade of the job.
struct Joblevel_taskRow {
    static constexpr const char* TABLE = "Joblevel_task";

    int64_t ID = 0;
    int64_t Task_ID = 0;

    COLUMNS(Joblevel_taskRow, ID, Task_ID)
};

}  // namespace game
