#pragma once

#include <array>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A number of pets of an aptitude or better.
struct PetsOfAptitude {
    int aptitude = 0;
    int count = 0;
    PARTS(PetsOfAptitude, aptitude, count)
};

/// What awakens an heirloom; each column of the table names one of these.
struct InheritTarget {
    int rolelevel = 0;  ///< the leader's
    int star = 0;       ///< the leader's
    int pvprank = 0;    ///< the best rank ever held
    PetsOfAptitude getpet;
    int parklv = 0;  ///< level of the hunt
    FIELDS(InheritTarget, rolelevel, star, pvprank, getpet, parklv)
};

/// An heirloom: once awake it strengthens the leader and every pet.
struct InheritRow {
    static constexpr const char* TABLE = "Inherit";

    int ID = 0;
    TextId String;  ///< its name
    TextId Describe;
    int Diamond = 0;  ///< price of awakening it
    TextId Note_1;
    TextId Note_2;
    TextId Note_3;
    TextId Note_4;
    TextId Note_5;
    InheritTarget Target_1;
    InheritTarget Target_2;
    InheritTarget Target_3;
    InheritTarget Target_4;
    InheritTarget Target_5;
    std::array<int, 5> Type{};         ///< its attributes
    std::array<int, 5> Begin{};        ///< their values on awakening
    std::array<int, 5> Quality{};      ///< their highest values
    std::array<int64_t, 3> Upgrade{};  ///< the ways of enchanting it

    COLUMNS(InheritRow, ID, String, Describe, Diamond, Note_1, Note_2, Note_3, Note_4, Note_5,
            Target_1, Target_2, Target_3, Target_4, Target_5, Type, Begin, Quality, Upgrade)
};

}  // namespace game
