#pragma once

#include "app/config/table/Values.h"

namespace game {

/// A couple's next blessing of the day: its price, and what every blessing adds for good.
struct Marriage_ZhufuRow {
    static constexpr const char* TABLE = "Marriage_Zhufu";
    int Times = 0;
    int Expend = 0;  // diamonds
    int HP = 0;
    int Patk = 0;
    int Matk = 0;
    int Pdef = 0;
    int Mdef = 0;
    COLUMNS(Marriage_ZhufuRow, Times, Expend, HP, Patk, Matk, Pdef, Mdef)
};

}  // namespace game
