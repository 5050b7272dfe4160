#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What comes back of a stake, and how likely.
struct DrawReturn {
    int percent = 0;
    int weight = 0;
    PARTS(DrawReturn, percent, weight)
};

/// One level of the fortune draw, which the God of Wealth holds: each costs more than the last.
struct Activity_CaiRow {
    static constexpr const char* TABLE = "Activity_Cai";
    int Index = 0;
    int Grade = 0;                     ///< diamonds
    std::vector<DrawReturn> RealGold;  ///< the server draws one
    int Nex_Index = 0;                 ///< 0 after the last
    std::vector<DrawReturn> Fake;      ///< what made-up players are said to have won
    COLUMNS(Activity_CaiRow, Index, Grade, RealGold, Nex_Index, Fake)
};

}  // namespace game
