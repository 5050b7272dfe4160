#pragma once

#include "app/config/table/Values.h"

namespace game {

enum class AlbumKind { PETS = 1, EQUIPMENT = 2 };

/// What a level of the collection gives, and how much has to be collected for it.
struct HandbookRow {
    static constexpr const char* TABLE = "Handbook";

    int64_t ID = 0;
    AlbumKind Type = AlbumKind::PETS;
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

    COLUMNS(HandbookRow, ID, Type, Level, Next_Num, Patk, Matk, Pdef, Mdef, Hit, Dodge, An_Crit,
            Crit)
};

}  // namespace game
