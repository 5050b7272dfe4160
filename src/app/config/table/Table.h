#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "app/config/table/Columns.h"
#include "app/config/table/TableType.h"

namespace game {

/// What a table can do without knowing its row type.
class AnyTable {
public:
    AnyTable(const AnyTable&) = delete;
    AnyTable& operator=(const AnyTable&) = delete;
    virtual ~AnyTable();

    /// The place of a key in file order, from 0, or -1.
    int indexOf(int64_t key) const;
    size_t size() const { return size_; }
    bool empty() const { return size_ == 0; }
    const void* rowAt(size_t position) const { return bytes_ + position * rowSize_; }

protected:
    AnyTable(void* rows, size_t size, size_t rowSize);
    /// Where the groups of a column are kept, once they have been asked for.
    std::shared_ptr<void>& groupsOf(const std::type_info& column) const;

private:
    friend class TableType;
    friend class Tables;
    void* rowToFill(size_t position) { return bytes_ + position * rowSize_; }
    /// Notes the keys of the filled rows; gives the first row whose key was taken, or null.
    const void* index(const TableType& type);

    char* bytes_;
    size_t size_, rowSize_;
    std::unordered_map<int64_t, size_t> positions_;
    mutable std::map<std::type_index, std::shared_ptr<void>> groups_;
};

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
class Table final : public AnyTable {
public:
    explicit Table(size_t size) : AnyTable(new Row[size](), size, sizeof(Row)) {}
    ~Table() override { delete[] begin(); }

    const Row* find(int64_t key) const {
        const int position = indexOf(key);
        return position < 0 ? nullptr : begin() + position;
    }
    /// The first row, in file order, for which the test holds.
    template <class Test>
    const Row* first(Test&& test) const {
        for (const Row& row : *this)
            if (test(row)) return &row;
        return nullptr;
    }

    /// The rows with a value in a column, or among the values of a list column, in file order:
    ///
    ///     for (const EquipRow* hat : equips.having<&EquipRow::Seat>(Seat::HEAD)) …
    template <auto Column, class Value>
    std::span<const Row* const> having(const Value& value) const {
        std::shared_ptr<void>& kept = groupsOf(typeid(ColumnTag<Column>));
        if (!kept) {
            kept = std::make_shared<Groups>();
            for (const Row& row : *this) group(*static_cast<Groups*>(kept.get()), row.*Column, row);
        }
        const Groups& groups = *static_cast<const Groups*>(kept.get());
        const auto found = groups.find(int64_t(value));
        if (found == groups.end()) return {};
        return found->second;
    }

    const Row& operator[](size_t position) const { return begin()[position]; }
    const Row* begin() const { return static_cast<const Row*>(rowAt(0)); }
    const Row* end() const { return begin() + size(); }
    std::span<const Row> rows() const { return {begin(), size()}; }

private:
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
};

}  // namespace game
