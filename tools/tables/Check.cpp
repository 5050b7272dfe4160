/*
 * Walks through the static tables by their column descriptions and prints each fault once. The
 * tests of a row go through At, whose refers and holds end in Check::fault, where the line is
 * stored and printed. readAll has to succeed first, since the other checks fetch tables without
 * catching what a failed read throws.
 */
#include "tools/tables/Check.h"

#include <iostream>

#include "app/config/goods/Item.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/Job_baoxiang.h"

namespace game {

namespace {

/// Visits a column's value when it is a T, a list of them or a list of such lists.
template <class T, class Visit>
void ifMadeOf(const Column& column, const void* row, Visit&& visit) {
    // The visitor gets a single value, a list or a list of lists, so it has to accept each of
    // these types.
    if (const auto* one = column.as<T>(row)) visit(*one);
    if (const auto* list = column.as<std::vector<T>>(row)) visit(*list);
    if (const auto* lists = column.as<std::vector<std::vector<T>>>(row)) visit(*lists);
}

}  // namespace

void Check::At::holds(bool condition, const char* column, const std::string& fault) const {
    if (!condition) check_.fault(table_, std::to_string(key_), column, fault);
}

void Check::At::refers(const char* column, int64_t id,
                       std::initializer_list<const TableType*> others) const {
    // 0 means that the column refers to nothing. Any other id needs a row in just one of the
    // tables.
    if (id == 0) return;
    for (const TableType* other : others)
        if (check_.tables.all(*other).indexOf(id) >= 0) return;
    std::string fault = "no row " + std::to_string(id) + " in";
    for (const TableType* other : others) fault.append(" ").append(other->name);
    holds(false, column, fault);
}

bool Check::readAll() {
    for (const TableType* type : TableType::all()) {
        try {
            // Fetching a table is what reads it. The catch lies inside the loop, so one bad table
            // doesn't keep the faults of the others from being found.
            tables.all(*type);
        } catch (const std::exception& error) {
            fault(type->name, "", "", error.what());
        }
    }
    return faults_.empty();
}

void Check::textsAndGoods() {
    for (const TableType* type : TableType::all()) {
        const AnyTable& table = tables.all(*type);
        for (size_t position = 0; position < table.size(); ++position) {
            const void* row = table.rowAt(position);
            const At at(*this, type->name, type->keyOf(row));
            for (const Column& column : type->columns) {
                ifMadeOf<TextId>(column, row, [&](const auto& ids) { at.text(column.name, ids); });
                ifMadeOf<ItemCount>(column, row, [&](const auto& goods) {
                    at.refers<ItemRow, EquipRow, CardRow, Job_baoxiangRow, CharacterRow>(
                        column.name, goods);
                });
            }
        }
    }
}

void Check::fault(const std::string& table, const std::string& row, const std::string& column,
                  const std::string& what) {
    const std::string place = table + (row.empty() ? "" : " " + row + ", " + column) + ": ";
    // Without a row, the message stands alone and has to name its place itself.
    const std::string line = row.empty() ? what : place + what;
    // The set drops repeated lines, so an id that is wrong twice in one column is printed and
    // counted once.
    if (faults_.insert(line).second) std::cout << line << "\n";
}

std::vector<std::function<void(Check&)>>& CheckGroup::all() {
    // Built at the first call, because CheckGroup objects in other source files may register
    // before this file's own globals would exist.
    static std::vector<std::function<void(Check&)>> groups;
    return groups;
}

}  // namespace game
