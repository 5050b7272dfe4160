#pragma once

#include <algorithm>
#include <array>
#include <charconv>
#include <functional>
#include <map>
#include <nlohmann/json.hpp>
#include <optional>
#include <stdexcept>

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

using CellValue = nlohmann::json;

/// Types one cell.
CellValue parseCell(std::string_view text);
/// A cell of a text column: always text, whatever it looks like.
std::string parseText(std::string_view text);

namespace cells {

[[noreturn]] inline void wrong(const CellValue& value, const char* wanted) {
    throw std::runtime_error(std::string(wanted) + " expected, found " + value.dump());
}

template <class T>
struct Form;

template <class T>
void read(const CellValue& value, T& result) {
    Form<T>::read(value, result);
}

/// Counts the parts of a struct, to tell a flat list from one of lists.
template <class T>
struct PartCounter {
    size_t count = 0;
    template <class Part>
    constexpr PartCounter& operator()(Part T::*) {
        ++count;
        return *this;
    }
};

template <class T>
constexpr size_t partCount() {
    PartCounter<T> counter;
    T::parts(counter);
    return counter.count;
}

template <class T>
struct PartReader {
    const CellValue* next;
    const CellValue* end;
    T& result;
    template <class Part>
    PartReader& operator()(Part T::*part) {
        if (next != end) read(*next++, result.*part);
        return *this;
    }
};

/// Fills a struct that lists `fields` from a record of named values, each of which may be absent.
template <class T>
struct FieldReader {
    const CellValue& record;
    T& result;
    size_t known = 0;
    template <class Field>
    FieldReader& operator()(const char* name, Field T::*field) {
        if (const auto found = record.find(name); found != record.end()) {
            read(*found, result.*field);
            ++known;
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
    if (value.is_null() || value == 0 || (value.is_array() && value.empty())) return;
    if (!value.is_object()) wrong(value, "named values");
    FieldReader<T> reader{value, result};
    T::fields(reader);
    if (reader.known != value.size()) wrong(value, "other names");
}

template <class T>
void readParts(const CellValue* first, size_t count, T& result) {
    PartReader<T> reader{first, first + count, result};
    T::parts(reader);
}

/// Numbers (also written as text), flags, enumerations, texts and structs.
template <class T>
struct Form {
    static void read(const CellValue& value, T& result) {
        if constexpr (std::is_enum_v<T>) {
            int64_t number = 0;
            cells::read(value, number);
            result = static_cast<T>(number);
        } else if constexpr (std::is_same_v<T, bool>) {
            double number = 0;
            cells::read(value, number);
            result = number != 0;
        } else if constexpr (std::is_arithmetic_v<T>) {
            if (value.is_null()) {
                result = 0;
            } else if (value.is_number()) {
                result = value.get<T>();
                if (std::is_integral_v<T> && value.get<double>() != double(result))
                    wrong(value, "a whole number in range");
            } else if (value.is_string()) {
                CellValue number = parseCell(value.get_ref<const std::string&>());
                if (number.is_string()) wrong(value, "a number");
                read(number, result);
            } else {
                wrong(value, "a number");
            }
        } else if constexpr (std::is_same_v<T, std::string>) {
            if (value.is_string())
                result = value.get<std::string>();
            else if (value.is_number())
                result = value.dump();
            else if (!value.is_null())
                wrong(value, "a text");
        } else if constexpr (HasFields<T>) {
            readFields(value, result);
        } else {
            if (!value.is_array()) {
                if (value.is_null() || value == 0) return;
                wrong(value, "a list of parts");
            }
            if (value.size() > partCount<T>()) wrong(value, "fewer parts");
            readParts(value.empty() ? nullptr : &value[0], value.size(), result);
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
        if (!value.is_null()) cells::read(value, result.emplace(T{}));
    }
};

/// Nothing or 0 is an empty list, a single value a list of one, and structs may stand flat.
template <class T>
struct Form<std::vector<T>> {
    static void read(const CellValue& value, std::vector<T>& result) {
        if (value.is_null() || (!value.is_array() && value == 0)) return;
        if constexpr (std::is_class_v<T> && requires { &T::template parts<PartCounter<T>>; }) {
            if (value.is_array() && !value.empty() && !value[0].is_array()) {
                const size_t width = partCount<T>();
                for (size_t i = 0; i < value.size(); i += width)
                    readParts(&value[i], std::min(width, value.size() - i), result.emplace_back());
                return;
            }
        }
        if (!value.is_array()) {
            cells::read(value, result.emplace_back());
            return;
        }
        result.reserve(value.size());
        for (const CellValue& item : value) {
            T element{};
            cells::read(item, element);
            result.push_back(std::move(element));
        }
    }
};

/// As many values as the column has, or nothing.
template <class T, size_t N>
struct Form<std::array<T, N>> {
    static void read(const CellValue& value, std::array<T, N>& result) {
        if (value.is_null() || value == 0) return;
        if (!value.is_array() || value.size() != N)
            wrong(value, ("a list of " + std::to_string(N)).c_str());
        for (size_t i = 0; i < N; ++i) cells::read(value[i], result[i]);
    }
};

/// A record of named values.
template <class T>
struct Form<std::map<std::string, T>> {
    static void read(const CellValue& value, std::map<std::string, T>& result) {
        if (value.is_null() || value == 0) return;
        if (!value.is_object()) wrong(value, "named values");
        for (const auto& [name, item] : value.items()) cells::read(item, result[name]);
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
                cells::read(parseCell(cell), row.*column);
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
