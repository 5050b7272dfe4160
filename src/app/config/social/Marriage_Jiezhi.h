#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A wedding ring; the kind of marriage is its place in this table.
struct Marriage_JiezhiRow {
    static constexpr const char* TABLE = "Marriage_Jiezhi";
    int64_t ID = 0;  // the item
    int Number = 0;  // grade, and red envelopes for the guests
    TextId Show;
    int Times = 0;  // blessings a day, beside the first
    std::vector<ItemCount> Cost;
    // The server's gifts: at the engagement; each day; and each day from the 31st on.
    std::vector<ItemCount> Rewards;
    std::vector<ItemCount> Qian;
    std::vector<ItemCount> Qian31;
    COLUMNS(Marriage_JiezhiRow, ID, Number, Show, Times, Cost, Rewards, Qian, Qian31)
};

}  // namespace game
