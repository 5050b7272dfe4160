#pragma once

#include <array>
#include <map>
#include <optional>
#include <stdexcept>
#include <utility>

#include "app/config/table/CellValue.h"
#include "app/config/table/Values.h"

/// How a cell of a table, or a value in a script, becomes a typed value. A cell is empty, a number,
/// a text ("\n" for a line break), or a list or record in JSON. A list may also stand without its
/// brackets: 163010008,5.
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

template <class T>
void readParts(const CellValue& value, T& result) {
    const bool bare = !value.isRecord() && value.written().find(',') != std::string_view::npos;
    if (!value.isList() && !bare) wrong(value, "a list of parts");
    CellParts values(value);
    readParts(values, result);
    if (!values.done()) wrong(value, "fewer parts");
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

/// What is written in a form of its own has a function for it, beside the readers of its tables.
template <class T>
concept ReadsItself = requires(T& result, const CellValue& value) {
    result.read(value);
};

template <class T>
void readWhole(const CellValue& value, T& result) {
    const std::optional<int64_t> number = value.whole();
    if (!number && !value.real()) wrong(value, "a number");
    if (!number || !std::in_range<T>(*number)) wrong(value, "a whole number in range");
    result = T(*number);
}

/// Numbers (also written as text, or as a list of one), flags, enumerations, texts and structs.
template <class T>
struct Form {
    static void read(const CellValue& value, T& result) {
        if constexpr (ReadsItself<T>) {
            result.read(value);
        } else if constexpr (std::is_same_v<T, std::string>) {
            if (value.isList() || value.isRecord()) wrong(value, "a text");
            if (!value.isNull()) result = value.text();
        } else if constexpr (HasFields<T>) {
            readFields(value, result);
        } else if constexpr (HasParts<T>) {
            if (!value.isNothing()) readParts(value, result);
        } else if (value.isNull()) {
            result = T();
        } else if (value.isList()) {
            CellParts values(value);
            CellValue only;
            if (!values.next(only) || !values.done()) wrong(value, "a number");
            read(only, result);
        } else if constexpr (std::is_floating_point_v<T>) {
            const std::optional<double> number = value.real();
            if (!number) wrong(value, "a number");
            result = T(*number);
        } else if constexpr (std::is_enum_v<T> || std::is_same_v<T, bool>) {
            int64_t number = value.written() == "true";
            if (!number && value.written() != "false") readWhole(value, number);
            result = T(number);
        } else {
            readWhole(value, result);
        }
    }
};

/// The first value of a list, or the one that stands in its place.
inline CellValue firstOf(const CellValue& value) {
    CellValue first;
    if (!value.isList()) return value;
    CellParts(value).next(first);
    return first;
}

template <>
struct Form<TextId> {
    static void read(const CellValue& value, TextId& result) {
        cells::read(firstOf(value), result.id);
    }
};

template <class Number>
struct Form<First<Number>> {
    static void read(const CellValue& value, First<Number>& result) {
        cells::read(firstOf(value), result.value);
    }
};

template <>
struct Form<MaybeText> {
    static void read(const CellValue& value, MaybeText& result) {
        if (!value.isNothing()) cells::read<std::string>(value, result);
    }
};

/// A number may be 0 and still there; a struct that is 0 is absent.
template <class T>
struct Form<std::optional<T>> {
    static void read(const CellValue& value, std::optional<T>& result) {
        if (std::is_class_v<T> ? value.isNothing() : value.isNull()) return;
        cells::read(value, result.emplace(T{}));
    }
};

/// Nothing or 0 is an empty list, a single value a list of one, and structs may stand flat.
template <class T>
struct Form<std::vector<T>> {
    static void read(const CellValue& value, std::vector<T>& result) {
        if (value.isNothing()) return;
        result.clear();  // of the values that hold where nothing is written
        if (value.isRecord() || (std::is_same_v<T, std::string> && !value.isList()))
            return cells::read(value, result.emplace_back());
        CellParts values(value);
        if constexpr (HasParts<T> && !ReadsItself<T>) {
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

}  // namespace game
