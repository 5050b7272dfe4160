#pragma once

#include <vector>

#include "app/model/TimeData.h"

namespace game {

/// How far a chain of story events has come.
struct EventRecord {
    int64_t id = 0;       ///< the event that is on
    int64_t main_id = 0;  ///< the chain
    int sub_id = 0;       ///< unused: the step
    bool is_comp = false;
    ServerTime create_time;  ///< unused
    ServerTime finish_time;  ///< unused
};

/// The player's place in the story.
class EventListData {
public:
    std::vector<EventRecord> processes;   ///< chains that are on
    std::vector<EventRecord> completeds;  ///< chains that are over

    /// Ends the chain of an event, if it is on.
    void completeEvent(int64_t event);
    /// Chains that begin or go on.
    void syncProcessEvents(const std::vector<EventRecord>& events);
    void syncCompletedEvents(const std::vector<EventRecord>& events);

    const EventRecord* getProcessEvent(int64_t chain) const;
    const EventRecord* getCompletedEvent(int64_t chain) const;
    bool getEventCompleted(int64_t event) const;

    /// Whether the story waits in the player's town behind an entrance, or behind a dark screen.
    bool getShowEntrance() const;
    bool getShowBlack() const;  ///< unused
};

}  // namespace game
