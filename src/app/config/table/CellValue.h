#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace game {

/// One value as it stands in a table's file: nothing, a number, a text, or a list or record in
/// JSON. It is read where it stands, and its parts when they are asked for: nothing is copied.
class CellValue {
public:
    explicit CellValue(std::string_view written = {}) : written_(written) {}

    bool isNull() const { return written_.empty() || written_ == "null"; }
    /// Nothing, or the 0 that designers write for it.
    bool isNothing() const { return isNull() || written_ == "0"; }
    bool isList() const { return written_.starts_with('['); }
    bool isRecord() const { return written_.starts_with('{'); }

    /// Numbers may also be written as texts. Neither is a number when it isn't one.
    std::optional<int64_t> whole() const;
    std::optional<double> real() const;
    std::string text() const;

    std::string_view written() const { return written_; }

private:
    std::string_view written_;
};

/// The values of a list, or the names and values of a record, one after another. What is neither
/// counts as a list without its brackets.
class CellParts {
public:
    explicit CellParts(const CellValue& whole);
    bool next(CellValue& value);
    bool next(std::string& name, CellValue& value);
    bool done() const { return !more_; }
    bool startsWithList() const { return rest_.starts_with('['); }

private:
    std::string_view rest_;
    bool more_;
};

/// A cell of a text column: always text, whatever it looks like, with "\n" for a line break.
std::string parseText(std::string_view text);

}  // namespace game
