#pragma once

#include "app/config/table/Values.h"

namespace game {

/// The price of buying back a ruin stage's passes, by the number of the reset on that day.
struct Yiji_RefreshRow {
    static constexpr const char* TABLE = "Yiji_Refresh";
    int Times = 0;
    int Cost = 0;  // diamonds
    COLUMNS(Yiji_RefreshRow, Times, Cost)
};

}  // namespace game
