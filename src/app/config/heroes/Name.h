#pragma once

#include <string>

#include "app/config/table/Values.h"

namespace game {

enum class NameKind { PERSON = 1, GUILD = 2 };

/// A whole personal name or half a guild's name, for players whom the dice may name.
struct NameRow {
    static constexpr const char* TABLE = "Name";
    int ID = 0;
    std::string Name;
    int Pos = 0;  ///< half of a guild's name: 1 first, 2 second
    int Sex = 0;  ///< 1 male, 2 female
    NameKind Type = NameKind::PERSON;
    COLUMNS(NameRow, ID, Name, Pos, Sex, Type)
};

}  // namespace game
