#pragma once

#include <array>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What each evolution step adds to a hero or pet.
struct QualityRow {
    static constexpr const char* TABLE = "Quality";

    int64_t ID = 0;
    std::vector<std::array<double, 5>> Nature_Quality;  ///< MAXHP PHYATT MAGATT PHYDEF MAGDEF

    int64_t C_ID = 0;  ///< the first character that has it
    TextId NAME_ID;
    COLUMNS(QualityRow, ID, Nature_Quality, C_ID, NAME_ID)
};

}  // namespace game
