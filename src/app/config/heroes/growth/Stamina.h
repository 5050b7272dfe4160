#pragma once

#include "app/config/TimeSpans.h"
#include "app/config/table/Values.h"

namespace game {

/// A point of stamina comes back each so many seconds, up to the level's TOTAL.
constexpr int STAMINA_STEP = 5 * MINUTE;

/// The leader's stamina by level; levels past 100 are those after a rebirth.
struct StaminaRow {
    static constexpr const char* TABLE = "Stamina";

    int LEVEL = 0;
    int TOTAL = 0;       ///< the most that comes back by itself
    int Re_Stamina = 0;  ///< given for leaving this level behind

    int NEXT_LEVEL = 0;  ///< what the next level adds to TOTAL
    COLUMNS(StaminaRow, LEVEL, TOTAL, Re_Stamina, NEXT_LEVEL)
};

}  // namespace game
