#pragma once

#include "app/config/Values.h"

namespace game {

/// The price of the next revival in the territory war.
struct gh_pvp_fuhuoRow {
    static constexpr const char* TABLE = "gh_pvp_fuhuo";
    int ID = 0;
    Range times;
    ItemCount cost;
    template <class Columns>
    static void columns(Columns& c) {
        c("ID", &gh_pvp_fuhuoRow::ID)("times", &gh_pvp_fuhuoRow::times)("cost",
                                                                        &gh_pvp_fuhuoRow::cost);
    }
};

}  // namespace game
