/*
 * Loads a table at the first request for its type and keeps it in that type's slot, from which
 * later requests are served.
 */
#include "app/config/Tables.h"

#include "app/config/Const.h"

namespace game {

Tables::Tables(Source source) : source_(std::move(source)) {}
Tables::Tables(const Tables&) = default;
Tables::Tables(Tables&&) noexcept = default;
Tables& Tables::operator=(const Tables&) = default;
Tables& Tables::operator=(Tables&&) noexcept = default;
Tables::~Tables() = default;

const AnyTable& Tables::all(const TableType& type) const {
    if (type.slot < loaded_.size() && loaded_[type.slot]) return *loaded_[type.slot];
    // Without files every table is empty: tests fill only those that they need.
    if (!source_) return keep(type, type.newTable(0));
    // A source or reader that throws leaves the slot unfilled, so the next request tries again.
    return keep(type, type.read(source_(type.name)).release());
}

AnyTable& Tables::keep(const TableType& type, AnyTable* table) const {
    // With three slots, a table for slot 5 makes six; 3 and 4 stay null until asked for.
    if (type.slot >= loaded_.size()) loaded_.resize(type.slot + 1);
    loaded_[type.slot].reset(table);
    return *table;
}

const Const& Tables::constants() const {
    // Static, because a reference to it is returned.
    static const Const untouched;
    const Table<Const>& table = all<Const>();
    return table.empty() ? untouched : table[0];
}

}  // namespace game
