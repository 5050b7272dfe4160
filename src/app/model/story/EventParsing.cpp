/*
 * Sorts the story events of a message into running and completed ones and merges both into the
 * player's EventListData.
 */
#include "app/model/story/EventParsing.h"

#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "app/model/story/EventListData.h"
#include "proto/pve.pb.h"

namespace game {

void parseEventList(const pb::GameEventList& message) {
    std::vector<EventRecord> processes, completeds;
    for (const pb::GameEvent& sent : message.events()) {
        EventRecord event;
        TAKE(event, sent, id, main_id, sub_id, is_comp, create_time, finish_time);
        (event.is_comp ? completeds : processes).push_back(event);
    }
    // Running chains go first: if a chain is in both lists, the completed sync then removes it
    // from the running ones.
    ixo.user->events.syncProcessEvents(processes);
    ixo.user->events.syncCompletedEvents(completeds);
}

}  // namespace game
