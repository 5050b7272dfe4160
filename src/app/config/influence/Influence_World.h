#pragma once

#include "app/config/table/Values.h"

namespace game {

/// A rule of the influence war: the buff of the day (1 to 5), a standing rule, or a line of its
/// log.
struct Influence_WorldRow {
    static constexpr const char* TABLE = "Influence_World";
    int ID = 0;
    int Type = 0;
    int Num = 0;
    TextId String_ID;
    COLUMNS(Influence_WorldRow, ID, Type, Num, String_ID)
};

}  // namespace game
