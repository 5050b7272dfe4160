#pragma once

#include "app/config/table/Values.h"

namespace game {

/// By how much a caster's stars make a buff longer or likelier.
struct Raise_EffRow {
    static constexpr const char* TABLE = "Raise_Eff";

    int64_t ID = 0;
    double Raise = 0;  ///< hundredths of a second, ticks, or percentage points

    COLUMNS(Raise_EffRow, ID, Raise)
};

}  // namespace game
