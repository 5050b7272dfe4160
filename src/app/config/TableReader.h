#pragma once

#include <algorithm>
#include <array>
#include <functional>
#include <map>
#include <optional>
#include <stdexcept>
#include <utility>

#include "app/config/CellValue.h"
#include "app/config/Table.h"
#include "app/config/Tables.h"
#include "app/config/Values.h"

/// How the file of a table becomes typed rows. Only the source files that instantiate tables
/// include this (`template Table<StaminaRow> readTable(std::string_view);`).
///
/// A file has one row a line, its cells divided by tabs; the first line names the columns, lines
/// that start with "#" are remarks. A cell is empty, a number, a text ("\n" for a line break), or a
/// list or record in JSON.
namespace game {

namespace cells {

[[noreturn]] inline void wrong(const CellValue& value, const char* wanted) {
    throw std::runtime_error(std::string(wanted) + " expected, found " +
                             std::string(value.written()));
}

template <class T>
struct Form;

template <class T>
void read(const CellValue& value, T& result) {
    Form<T>::read(value, result);
}

/// Fills a struct that lists `parts` from the next values, as far as there are any.
template <class T>
struct PartReader {
    CellParts& values;
    T& result;
    template <class Part>
    PartReader& operator()(Part T::*part) {
        if (CellValue value; values.next(value)) read(value, result.*part);
        return *this;
    }
};

template <class T>
concept HasParts = requires {
    &T::template parts<PartReader<T>>;
};

template <class T>
void readParts(CellParts& values, T& result) {
    PartReader<T> reader{values, result};
    T::parts(reader);
}

/// Fills the one field of a struct that has this name.
template <class T>
struct FieldReader {
    const std::string& name;
    const CellValue& value;
    T& result;
    bool known = false;
    template <class Field>
    FieldReader& operator()(const char* field, Field T::*member) {
        if (name == field) {
            read(value, result.*member);
            known = true;
        }
        return *this;
    }
};

template <class T>
concept HasFields = requires {
    &T::template fields<FieldReader<T>>;
};

template <class T>
void readFields(const CellValue& value, T& result) {
    if (value.isNothing() || value.written() == "[]") return;
    if (!value.isRecord()) wrong(value, "named values");
    CellParts values(value);
    std::string name;
    for (CellValue field; values.next(name, field);) {
        FieldReader<T> reader{name, field, result};
        T::fields(reader);
        if (!reader.known) wrong(value, "other names");
    }
}

template <class T>
void readWhole(const CellValue& value, T& result) {
    const std::optional<int64_t> number = value.whole();
    if (!number && !value.real()) wrong(value, "a number");
    if (!number || !std::in_range<T>(*number)) wrong(value, "a whole number in range");
    result = T(*number);
}

/// Numbers (also written as text), flags, enumerations, texts and structs.
template <class T>
struct Form {
    static void read(const CellValue& value, T& result) {
        if constexpr (std::is_same_v<T, std::string>) {
            if (value.isList() || value.isRecord()) wrong(value, "a text");
            if (!value.isNull()) result = value.text();
        } else if constexpr (HasFields<T>) {
            readFields(value, result);
        } else if constexpr (HasParts<T>) {
            if (value.isNothing()) return;
            if (!value.isList()) wrong(value, "a list of parts");
            CellParts values(value);
            readParts(values, result);
            if (!values.done()) wrong(value, "fewer parts");
        } else if (value.isNull()) {
            result = T();
        } else if constexpr (std::is_floating_point_v<T>) {
            const std::optional<double> number = value.real();
            if (!number) wrong(value, "a number");
            result = T(*number);
        } else if constexpr (std::is_enum_v<T> || std::is_same_v<T, bool>) {
            int64_t number = 0;
            readWhole(value, number);
            result = T(number);
        } else {
            readWhole(value, result);
        }
    }
};

template <>
struct Form<TextId> {
    static void read(const CellValue& value, TextId& result) { cells::read(value, result.id); }
};

/// Absent is not 0 here.
template <class T>
struct Form<std::optional<T>> {
    static void read(const CellValue& value, std::optional<T>& result) {
        if (!value.isNull()) cells::read(value, result.emplace(T{}));
    }
};

/// Nothing or 0 is an empty list, a single value a list of one, and structs may stand flat.
template <class T>
struct Form<std::vector<T>> {
    static void read(const CellValue& value, std::vector<T>& result) {
        if (value.isNothing()) return;
        if (!value.isList()) return cells::read(value, result.emplace_back());
        CellParts values(value);
        if constexpr (HasParts<T>) {
            if (!values.startsWithList()) {
                while (!values.done()) readParts(values, result.emplace_back());
                return;
            }
        }
        for (CellValue item; values.next(item);) cells::read(item, result.emplace_back());
    }
};

/// As many values as the column has, or nothing.
template <class T, size_t N>
struct Form<std::array<T, N>> {
    static void read(const CellValue& value, std::array<T, N>& result) {
        if (value.isNothing()) return;
        const auto check = [&](bool right) {
            if (!right) wrong(value, ("a list of " + std::to_string(N)).c_str());
        };
        check(value.isList());
        CellParts values(value);
        CellValue item;
        for (T& element : result) {
            check(values.next(item));
            cells::read(item, element);
        }
        check(values.done());
    }
};

/// A record of named values.
template <class T>
struct Form<std::map<std::string, T>> {
    static void read(const CellValue& value, std::map<std::string, T>& result) {
        if (value.isNothing()) return;
        if (!value.isRecord()) wrong(value, "named values");
        CellParts values(value);
        std::string name;
        for (CellValue item; values.next(name, item);) cells::read(item, result[name]);
    }
};

}  // namespace cells

/// One line of a table's file after another, without its remarks.
class TableLines {
public:
    explicit TableLines(std::string_view text) : rest_(text) {}
    bool next(std::vector<std::string_view>& cells);
    int line() const { return line_; }

private:
    std::string_view rest_;
    int line_ = 0;
};

template <class Row>
struct ColumnReaders {
    using Reader = std::function<void(std::string_view, Row&)>;
    std::map<std::string, Reader, std::less<>> readers;
    template <class T, class Owner>
    ColumnReaders& operator()(const char* name, T Owner::*column) {
        readers[name] = [column](std::string_view cell, Row& row) {
            if constexpr (std::is_same_v<T, std::string>)
                row.*column = parseText(cell);
            else
                cells::read(CellValue(cell), row.*column);
        };
        return *this;
    }
};

/// A table is listed as soon as the program holds a reader for it.
template <class Row>
const bool isListed = Tables::loaders()
                          .emplace(Row::TABLE,
                                   [](const Tables& tables) { return tables.all<Row>().size(); })
                          .second;

template <class Row>
Table<Row> readRows(std::string_view text) {
    static_cast<void>(isListed<Row>);
    ColumnReaders<Row> columns;
    Row::columns(columns);

    const std::string table = Row::TABLE;
    TableLines lines(text);
    std::vector<std::string_view> names, values;
    lines.next(names);
    std::vector<const typename ColumnReaders<Row>::Reader*> readers;
    for (std::string_view name : names) {
        auto found = columns.readers.find(name);
        if (found == columns.readers.end())
            throw std::runtime_error(table + ": unknown column " + std::string(name));
        readers.push_back(&found->second);
    }
    for (const auto& [name, reader] : columns.readers)
        if (std::find(names.begin(), names.end(), name) == names.end())
            throw std::runtime_error(table + ": missing column " + name);

    std::vector<Row> rows;
    while (lines.next(values)) {
        const auto place = [&](size_t column) {
            return table + ", line " + std::to_string(lines.line()) + ", " +
                   (column < names.size() ? std::string(names[column]) : "end") + ": ";
        };
        if (values.size() > names.size())
            throw std::runtime_error(place(names.size()) + "more cells than columns");
        Row& row = rows.emplace_back();
        for (size_t i = 0; i < values.size(); ++i) {
            try {
                (*readers[i])(values[i], row);
            } catch (const std::exception& error) {
                throw std::runtime_error(place(i) + error.what());
            }
        }
    }
    Table<Row> result(std::move(rows));
    for (size_t i = 0; i < result.size(); ++i)
        if (result.indexOf(Table<Row>::keyOf(result[i])) != int(i))
            throw std::runtime_error(table + ": two rows have the key " +
                                     std::to_string(Table<Row>::keyOf(result[i])));
    return result;
}

template <class Row>
Table<Row> readTable(std::string_view text) {
    return readRows<Row>(text);
}

}  // namespace game
