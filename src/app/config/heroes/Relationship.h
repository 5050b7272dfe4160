#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

struct BondRaise {
    enum Kind { FLAT = 1, PERCENT = 2 };
    int attribute = 0;
    int kind = FLAT;
    double value = 0;
    PARTS(BondRaise, attribute, kind, value)
};

/// A bond: those who belong together make each other stronger.
struct RelationshipRow {
    static constexpr const char* TABLE = "Relationship";

    int64_t ID = 0;
    TextId Name_ID;
    std::vector<int64_t> ID_List;
    std::vector<BondRaise> Attribute_Raise;
    // For the designers.
    TextId Note;
    int Version = 0;  ///< unused

    COLUMNS(RelationshipRow, ID, Name_ID, ID_List, Attribute_Raise, Note, Version)
};

}  // namespace game
