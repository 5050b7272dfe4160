#pragma once

#include <functional>
#include <map>
#include <nlohmann/json.hpp>

#include "app/config/table/Tables.h"

/// The text of a table's file, written row by row.
///
///     TableText text({"LEVEL", "TOTAL"});
///     for (int level = 1; level <= 100; ++level) text.row(level, 60 + 2 * level);
class TableText {
public:
    explicit TableText(const std::vector<std::string>& columns);

    /// Numbers, texts and (nested) lists, in the order of the columns. An empty list, and
    /// whatever a cell leaves out at the end of a row, is an empty cell.
    template <class... Cells>
    void row(const Cells&... cells) {
        add({nlohmann::json(cells)...});
    }
    void add(const std::vector<nlohmann::json>& cells);
    const std::string& str() const { return text_; }

private:
    size_t columns_;
    std::string text_;
};

/// A table whose rows follow from a few parameters, from other tables, or from a plan: a short
/// table in tools/tables/plans/ that only makers read. Declaring a maker at the top of any source
/// file here is enough; a file of the same name in res/config/ wins over it.
///
///     const Maker stamina("Stamina", [](const game::Tables&) { … return text; });
class Maker {
public:
    using Make = std::function<TableText(const game::Tables&)>;
    Maker(const char* table, Make make) { all()[table] = std::move(make); }

    /// The makers by the names of their tables.
    static std::map<std::string, Make>& all();
};
