#pragma once

#include <array>
#include <vector>

#include "app/config/Values.h"

namespace game {

/// A number of pets of an aptitude or better.
struct PetsOfAptitude {
    int aptitude = 0;
    int count = 0;
    template <class Parts>
    static void parts(Parts& p) {
        p (&PetsOfAptitude::aptitude)(&PetsOfAptitude::count);
    }
};

/// What awakens a slot of the inheritance; each column of the table names one of these.
struct InheritTarget {
    int rolelevel = 0;  ///< the leader's
    int star = 0;       ///< the leader's
    int pvprank = 0;    ///< the best rank ever held
    PetsOfAptitude getpet;
    int parklv = 0;  ///< level of the hunt
    template <class Fields>
    static void fields(Fields& f) {
        f("rolelevel", &InheritTarget::rolelevel);
        f("star", &InheritTarget::star);
        f("pvprank", &InheritTarget::pvprank);
        f("getpet", &InheritTarget::getpet);
        f("parklv", &InheritTarget::parklv);
    }
};

/// A slot of the inheritance: once awake it strengthens the leader and every pet.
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

    template <class Columns>
    static void columns(Columns& c) {
        using R = InheritRow;
        c("ID", &R::ID);
        c("String", &R::String);
        c("Describe", &R::Describe);
        c("Diamond", &R::Diamond);
        c("Note_1", &R::Note_1);
        c("Note_2", &R::Note_2);
        c("Note_3", &R::Note_3);
        c("Note_4", &R::Note_4);
        c("Note_5", &R::Note_5);
        c("Target_1", &R::Target_1);
        c("Target_2", &R::Target_2);
        c("Target_3", &R::Target_3);
        c("Target_4", &R::Target_4);
        c("Target_5", &R::Target_5);
        c("Type", &R::Type);
        c("Begin", &R::Begin);
        c("Quality", &R::Quality);
        c("Upgrade", &R::Upgrade);
    }
};

}  // namespace game
