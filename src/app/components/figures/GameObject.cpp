/*
 * Carries behaviours through their life: adding attaches and starts them, the frame update drives
 * or drops them, and removal ends them. Their callbacks may add or remove behaviours, so loops
 * that call them run over a copy of the list.
 */
#include "app/components/figures/GameObject.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "engine/base/Log.h"

namespace game {

/// Under the name of its class, without the namespaces.
void Behavior::print(const char* what) const {
    const std::unique_ptr<char, void (*)(void*)> full(
        abi::__cxa_demangle(typeid(*this).name(), nullptr, nullptr, nullptr), std::free);
    std::string name = full ? full.get() : "";
    // Template arguments go first, as they may hold colons too; then "game::DarkBehavior" becomes
    // "DarkBehavior".
    name = name.substr(0, name.find('<'));
    engine::logInfo("TRIGGER===" + name.substr(name.rfind(':') + 1),
                    std::to_string(behaviorid_) + what);
}

void Behavior::init() {
    static int made = 0;
    behaviorid_ = ++made;
    print("==>created");
    const auto begin = [this] {
        print("==>started");
        started_ = true;
        try {
            start();
        } catch (...) {
            setCompleted();  // nobody must wait for it
            throw;
        }
    };
    options_.delay > 0 ? void(timers_.once(options_.delay, begin)) : begin();
}

void Behavior::end() {
    // Stopping the timers first keeps a delayed start from firing after removal; destroy still
    // needs gameObject_, which is cleared only afterwards.
    timers_.stopAll();
    destroy();
    gameObject_ = nullptr;
    print("==>destroyed");
}

void GameObject::addBehavior(std::shared_ptr<Behavior> behavior, Behavior::Options options) {
    behavior->options_ = std::move(options);
    behavior->gameObject_ = this;
    behavior->eventid_ = eventid();
    // Without a delay, start runs in here, before the behaviour is in the list, so lookups made
    // from start don't find it yet.
    behavior->init();
    behaviors_.push_back(std::move(behavior));
}

Behavior* GameObject::getBehaviorByTag(std::string_view tag, const Behavior* except) const {
    for (const auto& behavior : behaviors_)
        if (behavior->tag() == tag && behavior.get() != except) return behavior.get();
    return nullptr;
}

bool GameObject::isAllCompleted() const {
    return std::ranges::all_of(behaviors_, &Behavior::iscompleted);
}

void GameObject::removeBehavior(Behavior& behavior) {
    const auto found = std::ranges::find(behaviors_, &behavior, &std::shared_ptr<Behavior>::get);
    if (found == behaviors_.end()) return;
    // Holds the behaviour alive through end, and as it has left the list by then, removing it
    // again from destroy does nothing.
    const std::shared_ptr<Behavior> removed = std::move(*found);
    behaviors_.erase(found);
    removed->end();
}

void GameObject::removeByEvent(int64_t eventid) {
    for (const auto& behavior : std::vector(behaviors_))
        if (behavior->eventid() == eventid) removeBehavior(*behavior);
}

void GameObject::removeAllBehaviors() {
    for (const auto& behavior : std::exchange(behaviors_, {})) behavior->end();
}

void GameObject::updateBehaviors(double seconds) {
    // Behaviours added during this pass get their first update in the next frame.
    for (const auto& behavior : std::vector(behaviors_)) {
        if (!behavior->gameObject_) continue;  // removed by one before it
        if (behavior->completed_)
            removeBehavior(*behavior);
        else if (behavior->started_)
            behavior->update(seconds);
    }
}

}  // namespace game
