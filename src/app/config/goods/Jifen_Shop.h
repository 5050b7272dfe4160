#pragma once

#include "app/config/table/Values.h"

namespace game {

/// What the three shops of the summons sell for what summons leave over.
struct Jifen_ShopRow {
    static constexpr const char* TABLE = "Jifen_Shop";
    enum Shop : int { PETS = 1, EQUIPMENT, CARDS };
    enum Kind { TIMED = 1, PERMANENT };
    int Index = 0;
    int Shop_ID = 0;
    int64_t Item = 0;
    int Number = 0;
    int Price = 0;
    int Buy_Limit = 0;  ///< 0: any number
    Kind Flag = PERMANENT;
    Range Date;  ///< of a timed good: its first and last minute, as yyyymmddhhmm
    COLUMNS(Jifen_ShopRow, Index, Shop_ID, Item, Number, Price, Buy_Limit, Flag, Date)
};

}  // namespace game
