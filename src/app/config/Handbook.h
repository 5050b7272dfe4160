#pragma once

#include "app/config/Values.h"

namespace game {

/// What a level of the collection gives, and how much has to be collected for it.
struct HandbookRow {
    static constexpr const char* TABLE = "Handbook";

    enum { PETS = 1, EQUIPMENT = 2 };

    int64_t ID = 0;
    int Type = PETS;
    int Level = 0;
    int Next_Num = 0;  ///< to reach this level
    double Patk = 0;
    double Matk = 0;
    double Pdef = 0;
    double Mdef = 0;
    double Hit = 0;
    double Dodge = 0;
    double An_Crit = 0;
    double Crit = 0;

    template <class Columns>
    static void columns(Columns& c) {
        using R = HandbookRow;
        c("ID", &R::ID);
        c("Type", &R::Type);
        c("Level", &R::Level);
        c("Next_Num", &R::Next_Num);
        c("Patk", &R::Patk);
        c("Matk", &R::Matk);
        c("Pdef", &R::Pdef);
        c("Mdef", &R::Mdef);
        c("Hit", &R::Hit);
        c("Dodge", &R::Dodge);
        c("An_Crit", &R::An_Crit);
        c("Crit", &R::Crit);
    }
};

}  // namespace game
