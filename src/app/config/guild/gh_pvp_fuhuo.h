#pragma once

#include "app/config/table/Values.h"

namespace game {

/// The price of the next revival in the territory war.
struct gh_pvp_fuhuoRow {
    static constexpr const char* TABLE = "gh_pvp_fuhuo";
    int ID = 0;
    Range times;
    ItemCount cost;
    int fuhuo_time = 60;  ///< unused: seconds of waiting in its place
    COLUMNS(gh_pvp_fuhuoRow, ID, times, cost, fuhuo_time)
};

}  // namespace game
