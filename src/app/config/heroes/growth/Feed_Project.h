/*
 * Holds one level of a feeding curve as the table has it, and hands its combat values on as pairs
 * of attribute and amount.
 */
#pragma once

#include <array>

#include "app/config/heroes/Attribute.h"

namespace game {

/// What a character has gained from being fed to a level.
struct Feed_ProjectRow {
    static constexpr const char* TABLE = "Feed_Project";

    int ID = 0;
    int Type = 0;  ///< the curve, Character's Feed_Type
    int Level = 0;
    int Next_Exp = 0;
    int HP = 0;
    int Patk = 0;
    int Matk = 0;
    int Pdef = 0;
    int Mdef = 0;
    int PCrit = 0;
    int MCrit = 0;
    int Hit = 0;
    int Dodge = 0;
    int SP = 0;
    int Spre = 0;

    // Pairs nine columns with their attributes and widens them to double. SP and Spre are not
    // among them, so a caller who needs these must read the fields. A further pair needs a larger
    // array size.
    std::array<AttrAmount, 9> attributes() const {
        using A = Attrib;
        return {{{A::MAXHP, double(HP)},
                 {A::PHYATT, double(Patk)},
                 {A::MAGATT, double(Matk)},
                 {A::PHYDEF, double(Pdef)},
                 {A::MAGDEF, double(Mdef)},
                 {A::PHYCRI, double(PCrit)},
                 {A::MAGCRI, double(MCrit)},
                 {A::HIT, double(Hit)},
                 {A::DODGE, double(Dodge)}}};
    }

    COLUMNS(Feed_ProjectRow, ID, Type, Level, Next_Exp, HP, Patk, Matk, Pdef, Mdef, PCrit, MCrit,
            Hit, Dodge, SP, Spre)
};

}  // namespace game
