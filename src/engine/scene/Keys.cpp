/*
 * Offers a released key to an open text input first, then to the listeners in list order until one
 * answers true. The list stays sorted because listen inserts at the right place.
 */
#include "engine/scene/Keys.h"

#include <algorithm>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/scene/TextInput.h"

namespace engine::keys {

namespace {
struct Listener {
    int id;
    int priority;
    std::function<bool(Key)> released;
};
std::vector<Listener> listeners;
int lastListener = 0;
}  // namespace

KeyListenerId listen(std::function<bool(Key)> released, int priority) {
    const auto place = std::find_if(listeners.begin(), listeners.end(),
                                    [&](const Listener& l) { return l.priority > priority; });
    // Landing before the first higher number puts a listener behind its equals, so these are asked
    // in order of registration.
    listeners.insert(place, {++lastListener, priority, std::move(released)});
    return {lastListener};
}

void ignore(KeyListenerId id) {
    std::erase_if(listeners, [&](const Listener& l) { return l.id == id.value; });
}

bool released(Key key) {
    if (textInput::active()) {
        if (key == Key::Back || key == Key::Enter) textInput::end();
        return true;
    }
    // A listener may add or ignore others: the copy keeps the loop valid, and the search by id
    // skips those removed meanwhile.
    for (const Listener& listener : std::vector(listeners)) {
        const bool there = std::any_of(listeners.begin(), listeners.end(),
                                       [&](const Listener& l) { return l.id == listener.id; });
        bool handled = false;
        if (there) guarded([&] { handled = listener.released(key); });
        if (handled) return true;
    }
    return false;
}

}  // namespace engine::keys
