/*
 * Builds the tab-separated text of a table, header line first, and holds the registry of makers by
 * table name.
 */
#include "tools/tables/Maker.h"

#include <stdexcept>

namespace {

std::string cellText(const nlohmann::json& cell) {
    if (cell.is_null() || (cell.is_array() && cell.empty())) return "";
    if (!cell.is_string()) return cell.dump();
    std::string text;
    for (const char c : cell.get_ref<const std::string&>()) {
        // A tab parts the cells and has no escape here, so one inside a text stops the making.
        if (c == '\t') throw std::runtime_error("a text of a table holds a tab");
        if (c == '\n')
            text += "\\n";
        else if (c == '\\')
            text += "\\\\";
        else
            text += c;
    }
    return text;
}

}  // namespace

TableText::TableText(const std::vector<std::string>& columns) : columns_(columns.size()) {
    add({columns.begin(), columns.end()});
}

void TableText::add(const std::vector<nlohmann::json>& cells) {
    if (cells.size() > columns_) throw std::runtime_error("a row has more cells than columns");
    for (size_t i = 0; i < cells.size(); ++i) {
        if (i > 0) text_ += '\t';
        text_ += cellText(cells[i]);
    }
    text_ += '\n';
}

std::map<std::string, Maker::Make>& Maker::all() {
    // Built on first use, so makers in other source files can register whatever the order of
    // static initialisation.
    static std::map<std::string, Make> makers;
    return makers;
}
