#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <span>
#include <vector>

#include "app/config/story/Event.h"

namespace game {

class AnyTable;
class Tables;

/// Finds the rows of stories and guides: those of the script files, and those made at run time.
/// Rows stay where they are for as long as it and its tables live.
class EventConfigure {
public:
    explicit EventConfigure(const Tables& tables) : tables_(tables) {}

    /// Reads all files now, so that no scene has to. One that can't be read is logged and left out.
    void loadEvents();
    /// Rows made in code; answers how many such tables there are now.
    int addCustomEvent(std::vector<EventRow> rows);

    // Null when there is no such row.
    const EventRow* getEvent(int64_t id) const;
    const EventRow* getCampsiteEvent(int64_t id) const { return getEvent(id, EventType::CAMPSITE); }
    const EventRow* getUIEvent(int64_t id) const { return getEvent(id, EventType::UI); }

    /// The row and those that follow it, each once.
    std::vector<const EventRow*> getChain(int64_t id) const;
    /// The events from this one on that the server must be told of.
    std::vector<int64_t> getFollows(int64_t id) const;
    /// The last event of the chain; the id itself without a row, and none for a broken chain.
    std::optional<int64_t> getEnd(int64_t id) const;

    /// The first steps of all chains of the town, chapter by chapter.
    std::vector<const EventRow*> getCampsiteChains() const;
    /// The last row of the n-th table of the town that could be read, from 1; 0 for none.
    int64_t getCampsiteLastID(int n = 1) const;

private:
    const EventRow* getEvent(int64_t id, EventType type) const;
    const EventRow* getGuideEvent(int64_t id) const;
    /// Null when the file can't be read.
    const AnyTable* load(const EventTable& table) const;
    std::vector<std::span<const EventRow>> campsiteTables() const;

    const Tables& tables_;
    mutable std::set<int> unreadable_;                     ///< by prefix
    mutable std::map<int, std::vector<EventRow>> guides_;  ///< by script, made when first asked for
    std::map<int64_t, EventRow> custom_;
    int customTables_ = 0;
};

}  // namespace game
