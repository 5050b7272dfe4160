#pragma once

#include <functional>
#include <map>
#include <memory>

#include "app/config/Table.h"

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
    explicit Tables(Source source = {}) : source_(std::move(source)) {}

    template <class Row>
    const Table<Row>& all() const {
        const size_t slot = slotOf<Row>();
        if (slot >= loaded_.size()) loaded_.resize(slot + 1);
        if (!loaded_[slot]) {
            // Without files every table is empty: tests fill only those that they need.
            loaded_[slot] = std::make_shared<Table<Row>>(
                source_ ? readTable<Row>(source_(Row::TABLE)) : Table<Row>());
        }
        return *static_cast<const Table<Row>*>(loaded_[slot].get());
    }

    template <class Row>
    const Row* find(int64_t key) const {
        return all<Row>().find(key);
    }

    /// The named constants; those of an untouched Const where no table gives them.
    const Const& constants() const;

    /// Puts rows made in code in the place of a table's file.
    template <class Row>
    void put(std::vector<Row> rows) {
        const size_t slot = slotOf<Row>();
        if (slot >= loaded_.size()) loaded_.resize(slot + 1);
        loaded_[slot] = std::make_shared<Table<Row>>(std::move(rows));
    }

    /// Loads a table and gives the number of its rows.
    using Loader = size_t (*)(const Tables&);
    /// Every table that the program can read, by its name: for those who go through them all.
    static std::map<std::string, Loader>& loaders();

private:
    static size_t nextSlot();
    template <class Row>
    static size_t slotOf() {
        static const size_t slot = nextSlot();
        return slot;
    }

    Source source_;
    mutable std::vector<std::shared_ptr<void>> loaded_;
};

}  // namespace game
