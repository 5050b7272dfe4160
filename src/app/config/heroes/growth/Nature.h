#pragma once

#include "app/config/table/Values.h"

namespace game {

/// The curve that turns the ratings of heroes and pets into points.
struct NatureRow {
    static constexpr const char* TABLE = "Nature";

    int64_t Nature_Pro = 0;  ///< the point that is reached
    double Nature_Lv = 0;    ///< one more than the rating that reaches it
    double Nature_Add = 0;   ///< points per rating from here on

    COLUMNS(NatureRow, Nature_Pro, Nature_Lv, Nature_Add)
};

/// A coarser curve of the same kind, which no rule applies.
struct Att_NatureRow {
    static constexpr const char* TABLE = "Att_Nature";
    int ID = 0;
    int Nature_Lv = 0;
    double Nature = 0;
    COLUMNS(Att_NatureRow, ID, Nature_Lv, Nature)
};

}  // namespace game
