#pragma once

#include "app/config/table/CellReader.h"
#include "app/config/table/Table.h"
#include "app/config/table/Tables.h"

/// How the file of a table becomes typed rows. Only the source files that instantiate tables
/// include this (`template const TableType& tableType<StaminaRow>();`).
///
/// A file has one row a line, its cells divided by tabs; the first line names the columns, lines
/// that start with "#" are remarks. A file that begins with "[" is a JSON list of rows instead,
/// each with the columns that it needs; it may hold // comments.
namespace game {

namespace cells {

template <class T>
void readCell(std::string_view cell, void* value) {
    if constexpr (std::is_same_v<T, std::string>)
        *static_cast<T*>(value) = parseText(cell);
    else
        read(CellValue(cell), *static_cast<T*>(value));
}

template <class T>
int64_t asKey([[maybe_unused]] const void* value) {
    if constexpr (requires(const T& key) { static_cast<int64_t>(key); })
        return static_cast<int64_t>(*static_cast<const T*>(value));
    else
        return 0;
}

template <class T>
inline const ColumnType COLUMN_TYPE{typeid(T), readCell<T>, asKey<T>};

}  // namespace cells

/// Notes where each column lies in a row.
template <class Row>
struct ColumnLister {
    TableType& type;
    const Row sample{};
    template <class T, class Owner>
    ColumnLister& operator()(const char* name, T Owner::*column) {
        type.addColumn(name, cells::COLUMN_TYPE<T>, &sample, &(sample.*column));
        return *this;
    }
};

/// A table is listed as soon as the program holds a reader for it.
template <class Row>
const bool isListed = TableType::list(tableType<Row>);

template <class Row>
const TableType& tableType() {
    static_cast<void>(isListed<Row>);
    static const TableType type(
        Row::TABLE, requires { Row::COLUMN_A_LINE; },
        [](size_t rows) -> AnyTable* { return new Table<Row>(rows); },
        [](TableType& described) {
            ColumnLister<Row> columns{described};
            Row::columns(columns);
        });
    return type;
}

}  // namespace game
