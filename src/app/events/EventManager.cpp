/*
 * Keeps listeners in lists by event key and calls them in turn when news is dispatched. Removal
 * first empties an entry; the entry itself goes once no dispatch of that event is running, so a
 * listener may add or remove others, or post again, from inside its call. A node's listeners are
 * also noted on the node, and end when it leaves or is freed.
 */
#include "app/events/EventManager.h"

#include "engine/base/Errors.h"

namespace game {

namespace {

/// Hangs on a node that listens, and ends its listeners when it leaves the scene.
struct OwnedListeners {
    std::vector<ListenerId> ids;
};

}  // namespace

ListenerId EventManager::add(uint64_t event, Listener listener) {
    events_[event].entries.push_back(
        {++lastNumber_, std::make_shared<Listener>(std::move(listener))});
    return {event, lastNumber_};
}

void EventManager::ignore(ListenerId id) {
    const auto found = events_.find(id.event);
    if (found == events_.end()) return;
    Listeners& listeners = found->second;
    for (Entry& entry : listeners.entries)
        if (entry.number == id.number) entry.call = nullptr;
    if (listeners.running == 0)
        std::erase_if(listeners.entries, [](const Entry& entry) { return !entry.call; });
}

void EventManager::dispatch(uint64_t event, const void* payload) {
    const auto found = events_.find(event);
    if (found == events_.end()) return;
    Listeners& listeners = found->second;  // stays in its place while the map grows
    ++listeners.running;
    // The count is taken before the first call: with 3 entries, one added by a listener lands at
    // index 3 and is left for a later post.
    for (size_t i = 0, present = listeners.entries.size(); i < present; ++i) {
        // This copy keeps the function alive when the listener removes itself while running.
        const std::shared_ptr<Listener> call = listeners.entries[i].call;
        if (call) engine::guarded([&] { (*call)(payload); });
    }
    if (--listeners.running == 0)
        std::erase_if(listeners.entries, [](const Entry& entry) { return !entry.call; });
}

void EventManager::own(engine::Node& owner, ListenerId id) {
    auto* owned = owner.attached<OwnedListeners>();
    if (!owned) {
        owned = &owner.attach<OwnedListeners>();
        const auto end = [this, &owner] {
            for (const ListenerId id : std::exchange(owner.attached<OwnedListeners>()->ids, {}))
                ignore(id);
        };
        // `end` empties the list as it goes, so when both hooks run, the second finds nothing to
        // remove.
        owner.onLeft(end);
        owner.onFreed(end);
    }
    owned->ids.push_back(id);
}

void EventManager::disown(engine::Node& owner, uint64_t event) {
    auto* owned = owner.attached<OwnedListeners>();
    if (!owned) return;
    std::erase_if(owned->ids, [&](ListenerId id) {
        if (id.event == event) ignore(id);
        return id.event == event;
    });
}

}  // namespace game
