#pragma once

#include "app/config/table/Values.h"

namespace game {

/// A task that stands in the leader's way to the next form of the calling.
struct Joblevel_taskRow {
    static constexpr const char* TABLE = "Joblevel_task";

    int64_t ID = 0;
    int64_t Task_ID = 0;

    int Job_Type = 0;
    int Evolve = 0;  ///< the quality step at which it stands
    int LEVEL = 0;   ///< the form that it leads to
    int OPEN = 0;    ///< the step from which the server offers it
    int64_t FRONT_ID = 0;
    int64_t FOLLOW_ID = 0;
    COLUMNS(Joblevel_taskRow, ID, Task_ID, Job_Type, Evolve, LEVEL, OPEN, FRONT_ID, FOLLOW_ID)
};

}  // namespace game
