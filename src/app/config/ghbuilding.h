#pragma once

#include "app/config/Values.h"

namespace game {

/// The texts of a guild attribute.
struct ghbuildingRow {
    static constexpr const char* TABLE = "ghbuilding";
    int ID = 0;
    TextId Name;
    TextId Note;
    TextId String;  // its effect, with "{1}" for the parameter
    template <class Columns>
    static void columns(Columns& c) {
        c("ID", &ghbuildingRow::ID)("Name", &ghbuildingRow::Name)("Note", &ghbuildingRow::Note)(
            "String", &ghbuildingRow::String);
    }
};

}  // namespace game
