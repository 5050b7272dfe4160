#pragma once

#include "app/config/table/Values.h"

namespace game {

/// How far a bless level has grown.
struct Destiny_RatioRow {
    static constexpr const char* TABLE = "Destiny_Ratio";

    int Lv = 0;
    int Ratio = 0;

    COLUMNS(Destiny_RatioRow, Lv, Ratio)
};

}  // namespace game
