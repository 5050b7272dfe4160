#pragma once

#include "app/config/table/Values.h"

namespace game {

/// Diamonds for opening one more box.
struct Influence_OpenboxRow {
    static constexpr const char* TABLE = "Influence_Openbox";
    int Open_Times = 0;
    int Cost = 0;
    COLUMNS(Influence_OpenboxRow, Open_Times, Cost)
};

}  // namespace game
