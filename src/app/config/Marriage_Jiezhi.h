#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// A wedding ring; the kind of marriage is its place in this table.
struct Marriage_JiezhiRow {
    static constexpr const char* TABLE = "Marriage_Jiezhi";
    int64_t ID = 0;  // the item
    int Number = 0;  // grade, and red envelopes for the guests
    TextId Show;
    int Times = 0;  // blessings a day, beside the first
    std::vector<ItemCount> Cost;
    COLUMNS(Marriage_JiezhiRow, ID, Number, Show, Times, Cost)
};

}  // namespace game
