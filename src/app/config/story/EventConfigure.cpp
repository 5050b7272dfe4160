/*
 * Looks up event rows by id and walks the chains that their Follow ids form. A lookup tries rows
 * made at run time first, then guide scripts, then the table that owns the id's prefix. Tables are
 * loaded on demand if loadEvents hasn't done so, and failures are remembered by prefix. The row
 * pointers handed out are also compared as identities, so stored rows must not move.
 */
#include "app/config/story/EventConfigure.h"

#include <algorithm>

#include "app/config/story/GuideScript.h"
#include "app/config/table/Tables.h"
#include "engine/base/Errors.h"

namespace game {

namespace {

constexpr int64_t IDS_OF_A_TABLE = 10'000'000;

// Valid for the tables of eventTables(), which hold EventRows; the guide table holds
// GuideScriptRows and must not be passed here.
const Table<EventRow>& typed(const AnyTable& table) {
    return static_cast<const Table<EventRow>&>(table);
}

// Prefix 0 belongs to no event table, so it can stand for the guide scripts in unreadable_.
EventTable guideTable() { return {tableType<GuideScriptRow>(), 0, EventType::UI}; }

}  // namespace

const AnyTable* EventConfigure::load(const EventTable& table) const {
    // A file that failed isn't tried again on each lookup; loadEvents clears the list and gives it
    // another chance.
    if (unreadable_.contains(table.prefix)) return nullptr;
    const AnyTable* rows = nullptr;
    engine::guarded([&] { rows = &tables_.all(table.type); });
    if (!rows) unreadable_.insert(table.prefix);
    return rows;
}

void EventConfigure::loadEvents() {
    unreadable_.clear();
    for (const EventTable& table : eventTables()) load(table);
    load(guideTable());
}

int EventConfigure::addCustomEvent(std::vector<EventRow> rows) {
    // The first row with an id stays, and a later one is dropped. Replacing it would change a row
    // to which callers may already hold a pointer.
    for (EventRow& row : rows) custom_.try_emplace(row.ID, std::move(row));
    return ++customTables_;
}

const EventRow* EventConfigure::getEvent(int64_t id) const {
    if (const auto made = custom_.find(id); made != custom_.end()) return &made->second;
    if (scriptOfEvent(id)) return getGuideEvent(id);
    // 260010001 / 10,000,000 is 26, the prefix of "Event2".
    const auto table = std::ranges::find(eventTables(), id / IDS_OF_A_TABLE, &EventTable::prefix);
    const AnyTable* rows = table == eventTables().end() ? nullptr : load(*table);
    return rows ? typed(*rows).find(id) : nullptr;
}

const EventRow* EventConfigure::getGuideEvent(int64_t id) const {
    const int number = scriptOfEvent(id);
    std::vector<EventRow>& rows = guides_[number];
    // Filled once and then left alone, as assigning again would invalidate pointers to its rows.
    // While the list is empty, for instance because the file can't be read, a later call tries
    // again.
    if (rows.empty() && load(guideTable()))
        if (const auto* script = tables_.find<GuideScriptRow>(number)) rows = script->flush();
    const auto row = std::ranges::find(rows, id, &EventRow::ID);
    return row == rows.end() ? nullptr : &*row;
}

const EventRow* EventConfigure::getEvent(int64_t id, EventType type) const {
    const EventRow* row = getEvent(id);
    return row && row->Type == type ? row : nullptr;
}

std::vector<const EventRow*> EventConfigure::getChain(int64_t id) const {
    std::vector<const EventRow*> chain;
    // Stops at a missing row or at one already in the chain, so a Follow that leads back can't
    // loop forever.
    for (const EventRow* row = getEvent(id); row && std::ranges::count(chain, row) == 0;
         row = getEvent(row->Follow))
        chain.push_back(row);
    return chain;
}

std::vector<int64_t> EventConfigure::getFollows(int64_t id) const {
    std::vector<int64_t> ids;
    for (const EventRow* row : getChain(id))
        if (row->reported()) ids.push_back(row->ID);
    return ids;
}

std::optional<int64_t> EventConfigure::getEnd(int64_t id) const {
    const std::vector<const EventRow*> chain = getChain(id);
    if (chain.empty()) return id;
    // The last row still names a successor, so that one is missing or closes a loop. If A and B
    // follow each other, the chain from A is A, B, and there is no end.
    if (chain.back()->Follow) return {};
    return chain.back()->ID;
}

std::vector<std::span<const EventRow>> EventConfigure::campsiteTables() const {
    std::vector<std::span<const EventRow>> all;
    for (const EventTable& table : eventTables())
        if (const AnyTable* rows = table.rows == EventType::CAMPSITE ? load(table) : nullptr)
            all.push_back(typed(*rows).rows());
    return all;
}

std::vector<const EventRow*> EventConfigure::getCampsiteChains() const {
    std::vector<const EventRow*> firsts;
    for (const std::span<const EventRow> rows : campsiteTables())
        for (const EventRow& row : rows)
            if (firsts.empty() || chainOf(firsts.back()->ID) != chainOf(row.ID))
                firsts.push_back(&row);
    return firsts;
}

int64_t EventConfigure::getCampsiteLastID(int n) const {
    const auto all = campsiteTables();
    return n >= 1 && n <= std::ssize(all) && !all[n - 1].empty() ? all[n - 1].back().ID : 0;
}

}  // namespace game
