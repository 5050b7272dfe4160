#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "app/config/Columns.h"

namespace game {

/// The rows of one static table: in file order, and found by key.
///
/// A row type names its table and lists its columns once, the key column first:
///
///     struct StaminaRow {
///         static constexpr const char* TABLE = "Stamina";
///         int64_t LEVEL = 0;
///         int LIMIT = 0;
///         COLUMNS(StaminaRow, LEVEL, LIMIT)
///     };
template <class Row>
class Table {
public:
    Table() = default;
    explicit Table(std::vector<Row> rows) : rows_(std::move(rows)) {
        positions_.reserve(rows_.size());
        for (size_t i = 0; i < rows_.size(); ++i) positions_.emplace(keyOf(rows_[i]), i);
    }
    Table(Table&&) = default;
    Table& operator=(Table&&) = default;

    const Row* find(int64_t key) const {
        auto found = positions_.find(key);
        return found == positions_.end() ? nullptr : &rows_[found->second];
    }
    /// The place of a key in file order, from 0, or -1.
    int indexOf(int64_t key) const {
        auto found = positions_.find(key);
        return found == positions_.end() ? -1 : int(found->second);
    }
    /// The first row, in file order, for which the test holds.
    template <class Test>
    const Row* first(Test&& test) const {
        for (const Row& row : rows_)
            if (test(row)) return &row;
        return nullptr;
    }

    /// The rows with a value in a column, or among the values of a list column, in file order:
    ///
    ///     for (const EquipRow* hat : equips.having<&EquipRow::Seat>(Seat::HEAD)) …
    template <auto Column, class Value>
    std::span<const Row* const> having(const Value& value) const {
        const auto [groups, isNew] = groups_.try_emplace(typeid(ColumnTag<Column>));
        if (isNew)
            for (const Row& row : rows_) group(groups->second, row.*Column, row);
        const auto found = groups->second.find(int64_t(value));
        if (found == groups->second.end()) return {};
        return found->second;
    }

    const Row& operator[](size_t position) const { return rows_[position]; }
    size_t size() const { return rows_.size(); }
    bool empty() const { return rows_.empty(); }
    auto begin() const { return rows_.begin(); }
    auto end() const { return rows_.end(); }
    std::span<const Row> rows() const { return rows_; }

    static int64_t keyOf(const Row& row) {
        FirstColumn first{row};
        Row::columns(first);
        return first.key;
    }

private:
    struct FirstColumn {
        const Row& row;
        int64_t key = 0;
        bool found = false;
        template <class T, class Owner>
        FirstColumn& operator()(const char*, T Owner::*column) {
            if constexpr (requires { static_cast<int64_t>(row.*column); })
                if (!found) key = static_cast<int64_t>(row.*column);
            found = true;
            return *this;
        }
    };

    template <auto Column>
    struct ColumnTag {};
    using Groups = std::unordered_map<int64_t, std::vector<const Row*>>;
    template <class Value>
    static void group(Groups& groups, const Value& value, const Row& row) {
        if constexpr (requires { static_cast<int64_t>(value); })
            groups[int64_t(value)].push_back(&row);
        else
            for (const auto& element : value) group(groups, element, row);
    }

    std::vector<Row> rows_;
    std::unordered_map<int64_t, size_t> positions_;
    mutable std::map<std::type_index, Groups> groups_;  ///< by column, made when first asked for
};

/// Reads a table from the text of its file. Each row type is instantiated once, in the source
/// file of its group (see TableReader.h).
template <class Row>
Table<Row> readTable(std::string_view text);

}  // namespace game
