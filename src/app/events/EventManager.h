#pragma once

#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

#include "app/events/Event.h"
#include "engine/scene/Node.h"

namespace game {

/// Names one listener; never used again.
struct ListenerId {
    uint64_t event = 0;
    uint64_t number = 0;
    explicit operator bool() const { return number != 0; }
};

/// Carries news between records, services and screens (`ixo.evt`).
///
///     ixo.evt->regist(this, BAG_ITEM_CHANGED, [this] { redraw(); });   // until the node leaves
///     ixo.evt->post(UPDATE_PHY_POWER, {.delay = 0.5});
///
/// A post calls every listener before it returns, in no fixed order. A listener added meanwhile is
/// not called, nor is one that was removed meanwhile.
class EventManager {
public:
    void post(const Event<void>& event) { dispatch(event.key(), nullptr); }
    template <class Payload>
    void post(const Event<Payload>& event, const std::type_identity_t<Payload>& payload) {
        dispatch(event.key(), &payload);
    }

    /// Listens for an owner in the scene: the listener ends when the owner leaves it.
    template <class Payload, class Call>
    void regist(engine::Node* owner, const Event<Payload>& event, Call call) {
        own(*owner, listen(event, std::move(call)));
    }
    /// Removes the owner's own listeners of this event.
    template <class Payload>
    void unregist(engine::Node* owner, const Event<Payload>& event) {
        disown(*owner, event.key());
    }

    /// Listens until `ignore`; for services, see ListenerSet. The call takes the payload or
    /// nothing.
    template <class Payload, class Call>
    ListenerId listen(const Event<Payload>& event, Call call) {
        if constexpr (std::is_invocable_v<Call>)
            return add(event.key(), [call = std::move(call)](const void*) mutable { call(); });
        else
            return add(event.key(), [call = std::move(call)](const void* payload) mutable {
                call(*static_cast<const Payload*>(payload));
            });
    }
    void ignore(ListenerId id);

private:
    using Listener = std::function<void(const void* payload)>;
    struct Entry {
        uint64_t number;
        std::shared_ptr<Listener> call;  ///< empty once removed
    };

    ListenerId add(uint64_t event, Listener listener);
    void dispatch(uint64_t event, const void* payload);
    void own(engine::Node& owner, ListenerId id);
    void disown(engine::Node& owner, uint64_t event);

    struct Listeners {
        std::vector<Entry> entries;
        int running = 0;  ///< dispatches under way; entries are only tidied when there is none
    };
    std::unordered_map<uint64_t, Listeners> events_;
    uint64_t lastNumber_ = 0;

    friend class ListenerSet;
    std::shared_ptr<void> alive_ = std::make_shared<int>();
};

/// The listeners of a service or any other object outside the scene: they end with it.
class ListenerSet {
public:
    explicit ListenerSet(EventManager& events) : events_(events), alive_(events.alive_) {}
    ListenerSet(const ListenerSet&) = delete;
    ListenerSet& operator=(const ListenerSet&) = delete;
    ~ListenerSet() { clear(); }

    template <class Payload, class Call>
    void add(const Event<Payload>& event, Call call) {
        ids_.push_back(events_.listen(event, std::move(call)));
    }
    void clear() {
        for (const ListenerId id : std::exchange(ids_, {}))
            if (!alive_.expired()) events_.ignore(id);
    }

private:
    EventManager& events_;
    std::weak_ptr<void> alive_;  ///< when the game ends, open screens are freed after the services
    std::vector<ListenerId> ids_;
};

}  // namespace game
