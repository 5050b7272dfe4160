#pragma once

#include "app/config/table/Values.h"

namespace game {

/// What the next star costs.
struct StarCost {
    int chips = 0;  ///< the character's own fragments
    int coins = 0;
    PARTS(StarCost, chips, coins)
    bool operator==(const StarCost&) const = default;
};

/// The price of a star, for the leader and for pets.
struct BaoBao_Rising_StarRow {
    static constexpr const char* TABLE = "BaoBao_Rising_Star";

    /// The star is the one that somebody has.
    static constexpr int64_t keyOf(int aptitude, int star) {
        return 150000000 + aptitude * 100 + star;
    }

    int64_t ID = 0;
    StarCost NEXT_LEVEL;

    int STAR = 0;
    int GRADE = 0;
    COLUMNS(BaoBao_Rising_StarRow, ID, NEXT_LEVEL, STAR, GRADE)
};

}  // namespace game
