#pragma once

#include "app/config/table/Values.h"

namespace game {

/// A stretch of the curve that turns defence into damage held off.
struct Damage_DerateRow {
    static constexpr const char* TABLE = "Damage_Derate";

    int64_t ID = 0;
    double Defence = 0;  ///< where the stretch ends, 0 for never
    double K = 0;        ///< slope, percent

    COLUMNS(Damage_DerateRow, ID, Defence, K)
};

}  // namespace game
