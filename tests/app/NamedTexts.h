#pragma once

#include <string>
#include <utility>
#include <vector>

#include "app/config/text/String.h"
#include "app/config/text/TextNames.h"

namespace game {

/// Makes these all the texts of tables without files: some with names, others with ids below 1000.
inline void putTexts(Tables& tables, const std::vector<std::pair<std::string, std::string>>& named,
                     std::vector<StringRow> numbered = {}) {
    std::vector<TextNameRow> names;
    for (const auto& [name, text] : named) {
        names.push_back({1000 + std::ssize(names), name});
        numbered.push_back({names.back().ID, text});
    }
    tables.put(std::move(numbered));
    tables.put(std::move(names));
}

}  // namespace game
