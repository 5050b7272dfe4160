/*
 * Runs the lives of behaviors: addBehavior() starts one at once or after its delay,
 * updateBehaviors() drives it and removes it once completed, and end() closes it. Behaviors may
 * remove one another meanwhile, so loops that call them go over a copy of the list or one taken
 * out of it.
 */
#include "app/components/GameObject.h"

#include <algorithm>
#include <utility>

namespace game {

void Behavior::init() {
    const auto begin = [this] {
        started_ = true;
        start();
    };
    options_.delay > 0 ? void(timers_.once(options_.delay, begin)) : begin();
}

void Behavior::end() {
    // Timers stop first, so that a delayed start can't follow. The null owner, set last, tells
    // updateBehaviors() to skip it.
    timers_.stopAll();
    destroy();
    gameObject_ = nullptr;
}

void GameObject::addBehavior(std::shared_ptr<Behavior> behavior, Behavior::Options options) {
    behavior->options_ = std::move(options);
    behavior->gameObject_ = this;
    behavior->eventid_ = eventid();
    // Without a delay start() runs here, before the list holds the behavior: a search by tag
    // doesn't find it yet.
    behavior->init();
    behaviors_.push_back(std::move(behavior));
}

Behavior* GameObject::getBehaviorByTag(std::string_view tag) const {
    const auto found = std::ranges::find(behaviors_, tag, &Behavior::tag);
    return found == behaviors_.end() ? nullptr : found->get();
}

bool GameObject::isAllCompleted() const {
    return std::ranges::all_of(behaviors_, &Behavior::iscompleted);
}

void GameObject::removeBehavior(Behavior& behavior) {
    const auto found = std::ranges::find(behaviors_, &behavior, &std::shared_ptr<Behavior>::get);
    if (found == behaviors_.end()) return;
    // Keeps the behavior alive through end(), after the list has let it go.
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
    for (const auto& behavior : std::vector(behaviors_)) {
        if (!behavior->gameObject_) continue;  // removed by one before it
        if (behavior->completed_)
            removeBehavior(*behavior);
        else if (behavior->started_)
            behavior->update(seconds);
    }
}

}  // namespace game
