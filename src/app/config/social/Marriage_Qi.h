#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a day of the honeymoon brings.
struct Marriage_QiRow {
    static constexpr const char* TABLE = "Marriage_Qi";
    int Type = 0;  // kind of marriage * 10000 + day
    std::vector<ItemCount> Rewards;
    COLUMNS(Marriage_QiRow, Type, Rewards)
};

}  // namespace game
