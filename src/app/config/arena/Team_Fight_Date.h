#pragma once

#include "app/config/table/Values.h"

namespace game {

/// A season of the team competition.
struct Team_Fight_DateRow {
    static constexpr const char* TABLE = "Team_Fight_Date";
    int SeasonID = 0;
    int64_t StartTime = 0;  // yyyymmddhh
    int ShowDay = 0;
    int LastTime = 0;        // days
    bool Broadcast = false;  // the next season has no date yet
    COLUMNS(Team_Fight_DateRow, SeasonID, StartTime, ShowDay, LastTime, Broadcast)
};

}  // namespace game
