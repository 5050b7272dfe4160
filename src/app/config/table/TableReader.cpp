/*
 * Turns the text of a table's file into a filled and indexed table. A file with a column a line
 * and a JSON list are first rewritten as tab-separated lines with a header, so that one path reads
 * all three forms. The header decides which column a cell belongs to, the column's type parses the
 * cell into the row, and the keys are noted once the rows are filled. An unknown or missing
 * column, an unreadable cell or a repeated key throws with the table's name.
 */
#include "app/config/table/TableReader.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace game {

namespace {

using Cells = std::vector<std::string_view>;

struct Line {
    int number;
    std::string_view text;
};

/// The lines of a table's file, without its remarks.
std::vector<Line> linesOf(std::string_view text) {
    std::vector<Line> lines;
    // Remarks and empty lines are counted too, so that the number is that of the line in the text.
    for (int number = 1; !text.empty(); ++number) {
        const size_t end = std::min(text.find('\n'), text.size());
        std::string_view line = text.substr(0, end);
        text.remove_prefix(std::min(end + 1, text.size()));
        if (line.ends_with('\r')) line.remove_suffix(1);
        if (!line.empty() && line.front() != '#') lines.push_back({number, line});
    }
    return lines;
}

void split(std::string_view line, Cells& cells) {
    cells.clear();
    for (size_t tab = line.find('\t'); tab != std::string_view::npos; tab = line.find('\t')) {
        cells.push_back(line.substr(0, tab));
        line.remove_prefix(tab + 1);
    }
    // What follows the last tab is a cell even when empty, so there is always at least one and
    // front() may be called.
    cells.push_back(line);
}

/// A file with a column a line as one with a single row.
std::string turned(std::string_view text) {
    std::string names, values;
    Cells cells;
    for (const Line& line : linesOf(text)) {
        split(line.text, cells);
        const char* gap = names.empty() ? "" : "\t";
        names.append(gap).append(cells.front());
        values.append(gap).append(cells.size() > 1 ? cells[1] : "");
    }
    return names + "\n" + values;
}

/// The columns in the order in which the file's first line names them.
std::vector<const Column*> columnsNamed(const TableType& type, std::string_view header) {
    const std::string table = type.name;
    Cells names;
    if (!header.empty()) split(header, names);
    std::vector<const Column*> columns;
    for (const std::string_view name : names) {
        const auto column = std::ranges::find(type.columns, name, &Column::name);
        if (column == type.columns.end())
            throw std::runtime_error(table + ": unknown column " + std::string(name));
        columns.push_back(&*column);
    }
    for (const Column& column : type.columns)
        if (std::ranges::find(columns, &column) == columns.end())
            throw std::runtime_error(table + ": missing column " + column.name);
    return columns;
}

/// A JSON list of rows as lines of cells; what a row doesn't name stays empty.
std::string tabulated(const TableType& type, std::string_view text) {
    const std::string table = type.name;
    nlohmann::ordered_json rows;
    try {
        rows = nlohmann::ordered_json::parse(text, nullptr, true, true);
    } catch (const std::exception& error) {
        throw std::runtime_error(table + ": " + error.what());
    }
    std::string lines;
    for (const Column& column : type.columns) lines.append(column.name).append("\t");
    lines.back() = '\n';
    for (auto& row : rows) {
        for (const Column& column : type.columns) {
            // dump() escapes tabs and line breaks within texts, so a value can't split its line or
            // cell.
            if (row.contains(column.name)) lines += row[column.name].dump();
            // Erased once written, so that a name left over at the end is one no column has.
            row.erase(column.name);
            lines += '\t';
        }
        lines.back() = '\n';
        if (!row.empty()) throw std::runtime_error(table + ": unknown column " + row.begin().key());
    }
    return lines;
}

}  // namespace

std::unique_ptr<AnyTable> TableType::read(std::string_view text) const {
    const bool isJson = text.starts_with('[');
    // Holds the rewritten text until the end of the call, because the lines and cells are only
    // views into it.
    std::string converted;
    if (columnALine_)
        text = converted = turned(text);
    else if (isJson)
        text = converted = tabulated(*this, text);
    const std::vector<Line> lines = linesOf(text);
    const auto named = columnsNamed(*this, lines.empty() ? "" : lines.front().text);
    // The first line is the header. An empty file has already failed in columnsNamed for its
    // missing columns, so this doesn't go below zero.
    std::unique_ptr<AnyTable> table(newTable(lines.size() - 1));
    Cells cells;
    for (size_t row = 0; row < table->size(); ++row) {
        const Line& line = lines[row + 1];
        split(line.text, cells);
        // Stands outside the try so that the error can name the column; a line with fewer cells
        // leaves the other columns at their defaults.
        size_t at = 0;
        try {
            for (; at < cells.size(); ++at) {
                if (at == named.size()) throw std::runtime_error("more cells than columns");
                if (cells[at].empty()) continue;  // the row's own default
                named[at]->type->read(cells[at], named[at]->in(table->rowToFill(row)));
            }
        } catch (const std::exception& error) {
            // A line number of the rewritten text says nothing about the JSON file, so the error
            // gives the first cell, which is the row's key.
            const std::string place = isJson ? ", row " + std::string(cells.front())
                                             : ", line " + std::to_string(line.number);
            throw std::runtime_error(name + place + ", " +
                                     (at < named.size() ? named[at]->name : "end") + ": " +
                                     error.what());
        }
    }
    if (const void* twin = table->index(*this))
        throw std::runtime_error(name + (": two rows have the key " + std::to_string(keyOf(twin))));
    return table;
}

}  // namespace game
