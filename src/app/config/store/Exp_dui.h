#pragma once

#include "app/config/table/Values.h"

namespace game {

/// An offer of pet experience for diamonds.
struct Exp_duiRow {
    static constexpr const char* TABLE = "Exp_dui";

    int ID = 0;
    int Cost = 0;
    int Exp = 0;

    COLUMNS(Exp_duiRow, ID, Cost, Exp)
};

}  // namespace game
