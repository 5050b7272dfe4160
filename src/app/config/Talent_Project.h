#pragma once

#include <array>
#include <vector>

#include "app/config/Values.h"

namespace game {

/// A talent and what it takes to learn it.
struct TalentCell {
    int64_t talent = 0;
    int level = 0;     ///< of the character
    int previous = 0;  ///< level of the talent before it on the line
    int evolve = 0;    ///< quality step of the character
    int above = 0;     ///< end of the middle line only: level of the last talent of the line above
    int below = 0;     ///< the same for the line below
    PARTS(TalentCell, talent, level, previous, evolve, above, below)
};
using TalentLine = std::array<TalentCell, 3>;

/// The talent tree of a hero or pet: pages of three lines, each of three cells.
struct Talent_ProjectRow {
    static constexpr const char* TABLE = "Talent_Project";

    int64_t Character_ID = 0;
    std::vector<TalentLine> Lines;  ///< three to a page

    COLUMNS(Talent_ProjectRow, Character_ID, Lines)
};

}  // namespace game
