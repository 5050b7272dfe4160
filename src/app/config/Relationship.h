/*
 * Describes bonds as table rows, each with a list of ids and the raises that they bring.
 */
#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

// One raise of an attribute. The order of the calls in parts is the order of the values:
// attribute, kind, value.
struct BondRaise {
    enum Kind { FLAT = 1, PERCENT = 2 };
    int attribute = 0;
    // Held as an int, with FLAT as the default because 0 is neither kind.
    int kind = FLAT;
    double value = 0;
    template <class Parts>
    static void parts(Parts& p) {
        p (&BondRaise::attribute) (&BondRaise::kind)(&BondRaise::value);
    }
};

/// A bond: those who belong together make each other stronger.
struct RelationshipRow {
    static constexpr const char* TABLE = "Relationship";

    int64_t ID = 0;
    TextId Name_ID;
    std::vector<int64_t> ID_List;
    std::vector<BondRaise> Attribute_Raise;

    template <class Columns>
    static void columns(Columns& c) {
        using R = RelationshipRow;
        c("ID", &R::ID);
        c("Name_ID", &R::Name_ID);
        c("ID_List", &R::ID_List);
        c("Attribute_Raise", &R::Attribute_Raise);
    }
};

}  // namespace game
