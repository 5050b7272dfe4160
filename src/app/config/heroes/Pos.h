#pragma once

#include "app/config/table/Values.h"

namespace game {

/// How many places of the formation are open from a leader level on.
struct PosRow {
    static constexpr const char* TABLE = "Pos";

    int64_t LEVEL = 0;
    int Num = 0;

    COLUMNS(PosRow, LEVEL, Num)
};

}  // namespace game
