/*
 * Turns a row type into data: a name, a slot number and columns with their byte offsets. The
 * constructor claims the next slot, then runs the callback that calls addColumn. The list behind
 * `all` holds functions instead of objects, so a description is built when its function is first
 * called.
 */
#include "app/config/table/TableType.h"

#include <algorithm>
#include <string_view>

#include "app/config/table/Table.h"

namespace game {

namespace {

size_t nextSlot() {
    static size_t slots = 0;
    return slots++;
}

std::vector<const TableType& (*)()>& listed() {
    // Local to the function, so that it exists even when another file's globals call `list` first.
    static std::vector<const TableType& (*)()> types;
    return types;
}

}  // namespace

TableType::TableType(const char* name, bool columnALine, NewTable newTable,
                     void (*addColumns)(TableType&))
    : name(name), slot(nextSlot()), newTable(newTable), columnALine_(columnALine) {
    addColumns(*this);
}

TableType::~TableType() = default;

void TableType::addColumn(const char* column, const ColumnType& type, const void* row,
                          const void* value) {
    const auto offset = static_cast<const char*>(value) - static_cast<const char*>(row);
    columns.push_back({column, &type, size_t(offset)});
}

int64_t TableType::keyOf(const void* row) const {
    // The first column added is the key, so a type needs at least one.
    return columns.front().type->asKey(columns.front().in(row));
}

std::vector<const TableType*> TableType::all() {
    std::vector<const TableType*> types;
    for (const auto type : listed()) types.push_back(&type());
    std::ranges::sort(types, {},
                      [](const TableType* type) { return std::string_view(type->name); });
    return types;
}

bool TableType::list(const TableType& (*type)()) {
    listed().push_back(type);
    return true;
}

}  // namespace game
