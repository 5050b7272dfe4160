#pragma once

#include "app/config/table/Values.h"

namespace game {

/// How long a battle's round may last.
struct TimeRow {
    static constexpr const char* TABLE = "Time";

    int64_t ID = 0;
    double Time = 0;  ///< seconds

    COLUMNS(TimeRow, ID, Time)
};

}  // namespace game
