#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// What a day of the honeymoon brings.
struct Marriage_QiRow {
    static constexpr const char* TABLE = "Marriage_Qi";
    int Type = 0;  // kind of marriage * 10000 + day
    std::vector<ItemCount> Rewards;
    template <class Columns>
    static void columns(Columns& c) {
        c("Type", &Marriage_QiRow::Type)("Rewards", &Marriage_QiRow::Rewards);
    }
};

}  // namespace game
