/*
 * Loads tables on demand and keeps them in loaded_, indexed by the slot of their type. A lookup
 * tries that vector first; failing that it fetches the source's text and, once shareParsed has
 * run, looks for it in the process-wide map before parsing. Copies of a Tables share what was
 * loaded before the copy, since the vector holds shared pointers.
 */
#include "app/config/table/Tables.h"

#include <map>
#include <optional>
#include <stdexcept>

#include "app/config/Const.h"

namespace game {

namespace {
/// By slot and the hash of the file's text.
std::optional<std::map<std::pair<size_t, size_t>, std::shared_ptr<const AnyTable>>> sharedTables;
}  // namespace

void Tables::shareParsed() {
    if (!sharedTables) sharedTables.emplace();
}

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
    const std::string text = source_(type.name);
    if (!sharedTables) return keep(type, type.read(text).release());
    // For a new text this leaves a null entry; if read throws, it stays null and the next call
    // parses again.
    auto& shared = (*sharedTables)[{type.slot, std::hash<std::string>()(text)}];
    if (!shared) shared = type.read(text);
    if (type.slot >= loaded_.size()) loaded_.resize(type.slot + 1);
    return *(loaded_[type.slot] = shared);
}

void Tables::throwMissing(const char* table, int64_t key) {
    throw std::out_of_range(std::string(table) + " " + std::to_string(key) + " not find");
}

AnyTable& Tables::keep(const TableType& type, AnyTable* table) const {
    if (type.slot >= loaded_.size()) loaded_.resize(type.slot + 1);
    // Lets go of an earlier table in this slot: references into it end here unless another owner
    // still holds it.
    loaded_[type.slot].reset(table);
    return *table;
}

const Const& Tables::constants() const {
    static const Const untouched;
    const Table<Const>& table = all<Const>();
    return table.empty() ? untouched : table[0];
}

}  // namespace game
