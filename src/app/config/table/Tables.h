#pragma once

#include <functional>
#include <memory>

#include "app/config/table/Table.h"

namespace game {

struct Const;

/// All static tables of the game, each read when it is first asked for.
///
///     if (const CharacterRow* row = tables.find<CharacterRow>(id)) …
///
/// Rules over tables take a `const Tables&`, so that a test can give them tables of ten rows.
class Tables {
public:
    /// Gives the text of a table's file by the table's name; throws when there is none.
    using Source = std::function<std::string(const std::string& table)>;
    explicit Tables(Source source = {});
    Tables(const Tables&);
    Tables(Tables&&) noexcept;
    Tables& operator=(const Tables&);
    Tables& operator=(Tables&&) noexcept;
    ~Tables();

    template <class Row>
    const Table<Row>& all() const {
        return static_cast<const Table<Row>&>(all(tableType<Row>()));
    }
    const AnyTable& all(const TableType& type) const;

    template <class Row>
    const Row* find(int64_t key) const {
        return all<Row>().find(key);
    }
    /// A row that has to be there; throws std::out_of_range, naming table and key, when it isn't.
    template <class Row>
    const Row& get(int64_t key) const {
        if (const Row* row = find<Row>(key)) return *row;
        throwMissing(Row::TABLE, key);
    }

    /// The named constants; those of an untouched Const where no table gives them.
    const Const& constants() const;

    /// Puts rows made in code in the place of a table's file.
    template <class Row>
    void put(std::vector<Row> rows) {
        const TableType& type = tableType<Row>();
        AnyTable& table = keep(type, type.newTable(rows.size()));
        std::move(rows.begin(), rows.end(), static_cast<Row*>(table.rowToFill(0)));
        table.index(type);
    }

    /// From now on a file is parsed once and its rows are shared by all Tables that read the same
    /// text: for programs that start one game after the other.
    static void shareParsed();

private:
    [[noreturn]] static void throwMissing(const char* table, int64_t key);
    /// Takes the table over.
    AnyTable& keep(const TableType& type, AnyTable* table) const;

    Source source_;
    mutable std::vector<std::shared_ptr<const AnyTable>> loaded_;
};

}  // namespace game
