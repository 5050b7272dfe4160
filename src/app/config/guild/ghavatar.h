#pragma once

#include "app/config/table/Values.h"

namespace game {

/// The levels of a guild's attributes from which their buildings look grander.
struct ghavatarRow {
    static constexpr const char* TABLE = "ghavatar";
    int Avatar = 0;
    int Gh_level = 0;
    int Gh_people = 0;
    int Shop_discount = 0;
    int Welfare_level = 0;
    int PVE_level = 0;  ///< unused
    int PVP_level = 0;  ///< unused
    COLUMNS(ghavatarRow, Avatar, Gh_level, Gh_people, Shop_discount, Welfare_level, PVE_level,
            PVP_level)
};

}  // namespace game
