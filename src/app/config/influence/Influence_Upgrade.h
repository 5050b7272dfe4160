#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// One level of a faction; the last row only says what the level before it can become.
struct Influence_UpgradeRow {
    static constexpr const char* TABLE = "Influence_Upgrade";
    int ID = 0;
    int64_t Exp = 0;
    int MineNum_Limit = 0;        // ore that a member can hold
    std::vector<int> Donate_Num;  // ore of the three kinds of donation
    int Feature1 = 0;             // ore per ten minutes for everybody in faction 1
    int Feature2 = 0;             // ore added to each plunder of faction 2
    int Feature3 = 0;             // ore per ten minutes from the held mine of faction 3
    int Influence_Lv = 0;         ///< unused
    COLUMNS(Influence_UpgradeRow, ID, Exp, MineNum_Limit, Donate_Num, Feature1, Feature2, Feature3,
            Influence_Lv)
};

}  // namespace game
