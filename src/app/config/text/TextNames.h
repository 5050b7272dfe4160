#pragma once

#include <string>

#include "app/config/table/Tables.h"
#include "app/config/table/Values.h"

namespace game {

/// What code and layouts call a text that has an id: the same in every language.
struct TextNameRow {
    static constexpr const char* TABLE = "TextName";
    int64_t ID = 0;
    std::string NAME;
    COLUMNS(TextNameRow, ID, NAME)
};

/// For places that take ids, such as a message to the server. 0 for a name without one.
inline int64_t textId(const Tables& tables, std::string_view name) {
    const auto* row =
        tables.all<TextNameRow>().first([&](const auto& row) { return row.NAME == name; });
    return row ? row->ID : 0;
}

}  // namespace game
