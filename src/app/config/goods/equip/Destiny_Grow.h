#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// Ten levels of blessing a destiny weapon: what they cost and add.
struct Destiny_GrowRow {
    static constexpr const char* TABLE = "Destiny_Grow";

    static constexpr int64_t keyOf(int64_t equip, int firstLevel) {
        return equip * 1000 + firstLevel;
    }

    int64_t Index = 0;
    std::vector<ItemCount> Need;        ///< for each level but the first
    std::vector<ItemCount> Extra_Need;  ///< for the first
    std::vector<int> AttriType;
    std::vector<double> Grow;  ///< × Ratio / 10000 of Destiny_Ratio

    std::vector<double> Total_Attri;  ///< unused
    std::vector<double> Attri_Ratio;  ///< unused: see Destiny_Ratio
    COLUMNS(Destiny_GrowRow, Index, Need, Extra_Need, AttriType, Grow, Total_Attri, Attri_Ratio)
};

}  // namespace game
