#pragma once

#include "app/config/table/Values.h"

namespace game {

/// What a level of the achievement hall adds to the leader's attributes.
struct Ach_ProjectRow {
    static constexpr const char* TABLE = "Ach_Project";
    int Level = 0;
    int Next_Exp = 0;  ///< the total score that reaches the next level, 0 at the last
    int HP = 0;
    int Patk = 0;
    int Matk = 0;
    int Pdef = 0;
    int Mdef = 0;
    int Hit = 0;
    int Crit = 0;
    int Dodge = 0;
    int SP = 0;
    int Spre = 0;
    COLUMNS(Ach_ProjectRow, Level, Next_Exp, HP, Patk, Matk, Pdef, Mdef, Hit, Crit, Dodge, SP, Spre)
};

}  // namespace game
