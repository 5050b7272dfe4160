/*
 * Keeps the player's story chains in two lists, those that are on and those that are over, with
 * one search by chain id behind the lookups. Chains move from the first list to the second, either
 * by completeEvent in the game or by syncCompletedEvents from the server. The syncs merge: a chain
 * that isn't sent stays as it was.
 */
#include "app/model/story/EventListData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/story/Event.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/EventTriggerManager.h"

namespace game {

namespace {

// One template for both const and mutable lists. The pointer is into the vector, so adding or
// erasing there ends its use.
template <class Records>
auto* findChain(Records& records, int64_t chain) {
    const auto found = std::find_if(records.begin(), records.end(),
                                    [&](const auto& record) { return record.main_id == chain; });
    return found == records.end() ? nullptr : &*found;
}

/// Whether one of the events waits in the player's town in this way.
bool anyInTown(const std::vector<EventRecord>& events,
               bool EventTriggerManager::Campsite::*isThisWay) {
    // The member pointer picks the flag to test, Entrance or Black, so both questions share this
    // search.
    return std::ranges::any_of(events, [&](const auto& event) {
        const auto* place = ixo.trigger->getCampsiteEvent(event.id);
        return place && place->Target == ixo.user->role.campsite && place->*isThisWay;
    });
}

}  // namespace

void EventListData::completeEvent(int64_t event) {
    EventRecord* record = findChain(processes, chainOf(event));
    if (!record) return;
    // Copied to the other list before the erase, which would leave `record` pointing at a
    // different chain or past the end.
    EventRecord& done = completeds.emplace_back(*record);
    done.sub_id = eventStep(event);
    done.is_comp = true;
    processes.erase(processes.begin() + (record - processes.data()));
}

void EventListData::syncProcessEvents(const std::vector<EventRecord>& events) {
    for (const EventRecord& event : events)
        if (EventRecord* known = findChain(processes, event.main_id))
            *known = event;
        else
            processes.push_back(event);
}

void EventListData::syncCompletedEvents(const std::vector<EventRecord>& events) {
    for (const EventRecord& event : events) {
        // Taken off the running list even if the chain is already known as over, so it can't stay
        // in both.
        std::erase_if(processes,
                      [&](const EventRecord& on) { return on.main_id == event.main_id; });
        if (!findChain(completeds, event.main_id)) completeds.push_back(event);
    }
}

const EventRecord* EventListData::getProcessEvent(int64_t chain) const {
    return findChain(processes, chain);
}

const EventRecord* EventListData::getCompletedEvent(int64_t chain) const {
    return findChain(completeds, chain);
}

// Answers for the whole chain: once it is over, each of its events counts as completed, whatever
// its step.
bool EventListData::getEventCompleted(int64_t event) const {
    const EventRecord* record = getCompletedEvent(chainOf(event));
    return record && record->is_comp;
}

bool EventListData::getShowEntrance() const {
    return anyInTown(processes, &EventTriggerManager::Campsite::Entrance);
}

bool EventListData::getShowBlack() const {
    return anyInTown(processes, &EventTriggerManager::Campsite::Black);
}

}  // namespace game
