#pragma once

#include "app/config/table/Values.h"

namespace game {

/// Diamond prices of the ladder: from 1 the refreshes of the opponents, from 100001 extra fights.
struct Pvp_refreshRow {
    static constexpr const char* TABLE = "Pvp_refresh";
    int Times = 0;
    int Cost = 0;
    COLUMNS(Pvp_refreshRow, Times, Cost)
};

}  // namespace game
