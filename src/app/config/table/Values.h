#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "app/config/table/Columns.h"

/// Small value types that many tables share.
namespace game {

class CellValue;

/// The id of a text, 0 for none. A type of its own, so that the table checker finds every column
/// that holds one.
struct TextId {
    constexpr TextId(int64_t id = 0) : id(id) {}
    constexpr operator int64_t() const { return id; }
    int64_t id;
};

/// A number in whose place designers may write a list: its first value counts.
template <class Number>
struct First {
    constexpr First(Number value = 0) : value(value) {}
    constexpr operator Number() const { return value; }
    Number value;
};

/// A text in whose place designers write 0 for none.
struct MaybeText : std::string {
    using std::string::string;
};

/// The name of a text, as `ixo.text` takes it, in a table of the code; none by default.
struct TextName {
    constexpr TextName() = default;
    constexpr TextName(const char* name) : name(name ? name : "") {}
    constexpr explicit operator bool() const { return !name.empty(); }
    constexpr operator std::string_view() const { return name; }
    bool operator==(const TextName&) const = default;
    std::string_view name;
};

/// One entry of a reward or cost list.
struct ItemCount {
    int64_t id = 0;
    int64_t count = 0;
    PARTS(ItemCount, id, count)
    bool operator==(const ItemCount&) const = default;
};

/// How much somebody has of an item or currency.
using Holdings = std::function<int64_t(int64_t item)>;

/// An attribute (strength, attack …) and its amount.
struct AttrAmount {
    int id = 0;
    double value = 0;
    PARTS(AttrAmount, id, value)
    bool operator==(const AttrAmount&) const = default;
};

/// A bracket of ranks, damages or levels: [n], [from, to], or [from, -1] without an upper end.
struct Range {
    int64_t from = 0;
    int64_t to = 0;
    PARTS(Range, from, to)
    bool holds(int64_t value) const {
        const int64_t last = to == 0 ? from : to;
        return value >= from && (last == -1 || value <= last);
    }
};

}  // namespace game
