#pragma once

#include <string>

#include "app/config/table/Values.h"

namespace game {

/// One text of the game in the player's language: nine-digit ids for what designers write in
/// tables, six-digit ids for the words of the screens.
struct StringRow {
    static constexpr const char* TABLE = "String";
    int64_t ID = 0;
    std::string CONTENT;
    COLUMNS(StringRow, ID, CONTENT)
};

}  // namespace game
