/*
 * Turns vectors of typed rows into TableText. A row type lists its columns once, in a static
 * function that takes a visitor: tableOf passes it one visitor for the names and then one per row
 * for the values, so header and cells keep the same order. cellOf converts each value and comes
 * back to itself through the writers for nested lists and records.
 */
#pragma once

#include "app/config/table/Values.h"
#include "tools/tables/Maker.h"

/// How typed rows become the text of a table, by the columns that their type lists.
namespace rows {

using Cell = nlohmann::json;

// Declared ahead because the writers below call it, while it in turn builds them.
template <class T>
Cell cellOf(const T& value);

template <class T>
struct ListWriter {
    const T& value;
    Cell list = Cell::array();
    template <class Part, class Owner>
    ListWriter& operator()(Part Owner::*part) {
        list.push_back(cellOf(value.*part));
        return *this;
    }
};

template <class T>
struct RecordWriter {
    const T& value;
    Cell record;
    template <class Field, class Owner>
    RecordWriter& operator()(const char* name, Field Owner::*field) {
        // A field that equals its default is left out; if all are, the record stays null and its
        // cell comes out empty.
        if (value.*field != Field()) record[name] = cellOf(value.*field);
        return *this;
    }
};

template <class Row>
struct ColumnNames {
    std::vector<std::string> names;
    template <class T, class Owner>
    ColumnNames& operator()(const char* name, T Owner::*) {
        names.push_back(name);
        return *this;
    }
};

template <class Row>
struct RowWriter {
    const Row& row;
    std::vector<Cell> cells;
    template <class T, class Owner>
    RowWriter& operator()(const char*, T Owner::*column) {
        cells.push_back(cellOf(row.*column));
        return *this;
    }
};

template <class T>
Cell cellOf(const T& value) {
    // The first branch that fits wins, so the order matters: a string must be caught before the
    // last branch, which would split it into characters.
    if constexpr (std::is_same_v<T, game::TextId>) {
        return value.id;
    } else if constexpr (std::is_enum_v<T> || std::is_same_v<T, bool>) {
        return int64_t(value);
    } else if constexpr (std::is_floating_point_v<T>) {
        // Whole numbers lose their fraction, 3.0 becoming 3, while 2.5 stays as it is; the value
        // must fit int64_t.
        return value == T(int64_t(value)) ? Cell(int64_t(value)) : Cell(value);
    } else if constexpr (std::is_arithmetic_v<T> || std::is_base_of_v<std::string, T>) {
        return value;
    } else if constexpr (requires { &T::template parts<ListWriter<T>>; }) {
        ListWriter<T> writer{value};
        T::parts(writer);
        return writer.list;
    } else if constexpr (requires { &T::template fields<RecordWriter<T>>; }) {
        RecordWriter<T> writer{value};
        T::fields(writer);
        return writer.record;
    } else if constexpr (requires { typename T::mapped_type; }) {
        Cell record;
        for (const auto& [name, item] : value) record[name] = cellOf(item);
        return record;
    } else if constexpr (requires { value.value; }) {
        return cellOf(value.value);
    } else {
        Cell list = Cell::array();
        for (const auto& item : value) list.push_back(cellOf(item));
        return list;
    }
}

}  // namespace rows

template <class Row>
TableText tableOf(const std::vector<Row>& table) {
    rows::ColumnNames<Row> columns;
    Row::columns(columns);
    TableText text(columns.names);
    for (const Row& row : table) {
        rows::RowWriter<Row> writer{row};
        Row::columns(writer);
        text.add(writer.cells);
    }
    return text;
}
