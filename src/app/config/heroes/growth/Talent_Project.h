#pragma once

#include <array>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A talent and what it takes to learn it.
struct TalentCell {
    int64_t talent = 0;
    int level = 0;     ///< of the character
    int previous = 0;  ///< level of the talent before it on the line
    int evolve = 0;    ///< quality step of the character
    int above = 0;     ///< end of the middle line only: level of the last talent of the line above
    int below = 0;     ///< the same for the line below
};
using TalentLine = std::array<TalentCell, 3>;

/// The talent tree of a hero or pet: pages of three lines, each of three cells.
struct Talent_ProjectRow {
    static constexpr const char* TABLE = "Talent_Project";

    int64_t Character_ID = 0;
    std::vector<TalentLine> Lines;  ///< three to a page

    /// Each of these columns adds its line to the tree; those behind the last line are empty.
    static constexpr const char* LINE_COLUMNS[] = {
        "Talent_P1_Line_1", "Talent_P1_Line_2", "Talent_P1_Line_3", "Talent_P2_Line_1",
        "Talent_P2_Line_2", "Talent_P2_Line_3", "Talent_P3_Line_1", "Talent_P3_Line_2",
        "Talent_P3_Line_3", "Talent_P4_Line_1", "Talent_P4_Line_2", "Talent_P4_Line_3",
        "Talent_P5_Line_1", "Talent_P5_Line_2", "Talent_P5_Line_3", "Talent_P6_Line_1",
        "Talent_P6_Line_2", "Talent_P6_Line_3", "Talent_P7_Line_1", "Talent_P7_Line_2",
        "Talent_P7_Line_3",
    };
    template <class Columns>
    static void columns(Columns& visit) {
        visit("Character_ID", &Talent_ProjectRow::Character_ID);
        for (const char* line : LINE_COLUMNS) visit(line, &Talent_ProjectRow::Lines);
    }
};

}  // namespace game
