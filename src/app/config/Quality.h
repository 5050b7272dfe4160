#pragma once

#include <array>
#include <vector>

#include "app/config/Values.h"

namespace game {

/// What each evolution step adds to a hero or pet.
struct QualityRow {
    static constexpr const char* TABLE = "Quality";

    int64_t ID = 0;
    std::vector<std::array<double, 5>> Nature_Quality;  ///< MAXHP PHYATT MAGATT PHYDEF MAGDEF

    COLUMNS(QualityRow, ID, Nature_Quality)
};

}  // namespace game
