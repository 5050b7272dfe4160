/*
 * Keeps the list of running actions and moves them on with each call of advance(). run() adds an
 * entry and raises the node's count; end() marks an entry as stopped and lowers the count, and
 * only advance() takes marked entries out. A seek may thus start or stop actions while the list is
 * being walked.
 */
#include "engine/scene/Actions.h"

#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Errors.h"
#include "engine/scene/Director.h"
#include "engine/scene/Node.h"

namespace engine {

namespace {

struct Running {
    ActionId id;
    Node* node;
    std::optional<int> tag;
    double duration;
    std::unique_ptr<ActionRun> run;
    int64_t bornInFrame;
    double time = 0;
    bool stopped = false;
};

std::vector<std::shared_ptr<Running>> all;
const Running* present = nullptr;
uint64_t lastAction = 0;

template <class Test>
Running* find(const Node& node, Test test) {
    // The node's own count spares nodes without actions the walk through the list.
    if (node.runningActions() == 0) return nullptr;
    for (const auto& running : all)
        if (running->node == &node && !running->stopped && test(*running)) return running.get();
    return nullptr;
}

void end(Running& running) {
    running.stopped = true;
    running.node->countAction(-1);
}

void step(const std::shared_ptr<Running>& kept, double seconds) {
    Running& running = *kept;
    running.time += seconds;
    // The last seek gets the exact length, not a time beyond it.
    const bool last = running.time >= running.duration - SAME_TIME;
    // The node may remove itself during the seek, and is still needed below for its count.
    const auto alive = running.node->shared_from_this();
    present = &running;
    guarded([&] { running.run->seek(*alive, last ? running.duration : running.time); });
    present = nullptr;
    // The seek may have stopped it already; a second end() would lower the count twice.
    if (last && !running.stopped) end(running);
}

}  // namespace

bool presentActionStopped() { return present && present->stopped; }

namespace actions {

ActionId run(Node& node, const Action& action, std::optional<int> tag) {
    const ActionId id{++lastAction};
    all.push_back(std::make_shared<Running>(
        Running{id, &node, tag, action.duration(), action.start(), director().frameCount()}));
    node.countAction(1);
    return id;
}

void stop(Node& node, ActionId id) {
    if (Running* running = find(node, [&](const Running& r) { return r.id == id; })) end(*running);
}

void stopTag(Node& node, int tag) {
    while (Running* running = find(node, [&](const Running& r) { return r.tag == tag; }))
        end(*running);
}

void stopAll(Node& node) {
    if (node.runningActions() == 0) return;
    for (const auto& running : all)
        if (running->node == &node && !running->stopped) end(*running);
}

bool running(const Node& node, ActionId id) {
    return find(node, [&](const Running& r) { return r.id == id; });
}

bool runningTag(const Node& node, int tag) {
    return find(node, [&](const Running& r) { return r.tag == tag; });
}

int count() {
    return int(std::count_if(all.begin(), all.end(), [](auto& r) { return !r->stopped; }));
}

void advance(double seconds) {
    const int64_t frame = director().frameCount();
    // Here present is the list's length at the start, not the action above; those added during the
    // pass wait for a later one.
    for (size_t i = 0, present = all.size(); i < present; ++i) {
        // A copy, because a seek that starts an action may move the list's storage.
        const std::shared_ptr<Running> running = all[i];
        if (running->stopped || running->bornInFrame == frame) continue;
        if (running->node->awake()) step(running, running->node->ownTime(seconds));
    }
    // Freed only when the list is whole again: with them go nodes that have actions of their own.
    std::vector<std::shared_ptr<Running>> ended;
    // Moving leaves null pointers in the list, which the erase then clears out.
    for (auto& running : all)
        if (running->stopped) ended.push_back(std::move(running));
    std::erase(all, nullptr);
}

}  // namespace actions

}  // namespace engine
