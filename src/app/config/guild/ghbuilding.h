#pragma once

#include "app/config/table/Values.h"

namespace game {

/// The texts of a guild attribute.
struct ghbuildingRow {
    static constexpr const char* TABLE = "ghbuilding";
    int ID = 0;
    TextId Name;
    TextId Note;
    TextId String;  // its effect, with "{1}" for the parameter
    COLUMNS(ghbuildingRow, ID, Name, Note, String)
};

}  // namespace game
