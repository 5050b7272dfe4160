#pragma once

#include "app/config/Values.h"

namespace game {

/// A season of the team competition.
struct Team_Fight_DateRow {
    static constexpr const char* TABLE = "Team_Fight_Date";
    int SeasonID = 0;
    int64_t StartTime = 0;  // yyyymmddhh
    int ShowDay = 0;
    int LastTime = 0;        // days
    bool Broadcast = false;  // the next season has no date yet
    template <class Columns>
    static void columns(Columns& c) {
        c("SeasonID", &Team_Fight_DateRow::SeasonID)("StartTime", &Team_Fight_DateRow::StartTime)(
            "ShowDay", &Team_Fight_DateRow::ShowDay)("LastTime", &Team_Fight_DateRow::LastTime)(
            "Broadcast", &Team_Fight_DateRow::Broadcast);
    }
};

}  // namespace game
