#pragma once

#include "app/config/table/Values.h"

namespace game {

/// Diamonds for one more attack.
struct Influence_BuyRow {
    static constexpr const char* TABLE = "Influence_Buy";
    int Buy_Times = 0;
    int Cost = 0;
    COLUMNS(Influence_BuyRow, Buy_Times, Cost)
};

}  // namespace game
