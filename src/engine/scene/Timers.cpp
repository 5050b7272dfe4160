/*
 * Runs callbacks on two clocks: scaled time, which the caller passes in, and real time, measured
 * between calls. A new timer goes into the list of its clock, which holds it twice: `order` says
 * when it runs, `byId` whether it still counts. Stopping one erases it from `byId` alone, and the
 * next advance() sweeps it out of `order`. TimerSet remembers the ids of one owner so that they
 * can be stopped together.
 */
#include "engine/scene/Timers.h"

#include <algorithm>
#include <memory>
#include <unordered_map>

#include "engine/base/Clock.h"
#include "engine/base/Errors.h"
#include "engine/scene/Director.h"
#include "engine/scene/Node.h"

namespace engine {

namespace {

struct Timer {
    TimerId id;
    TimerCall call;
    double interval;  ///< 0 runs every frame
    TimerCount left;
    int priority;
    // Not owned, yet advance() and skip() read it: the node's timers must be stopped before it is
    // destroyed.
    Node* node;
    int64_t bornInFrame;
    double waited = 0;
    double sinceLastRun = 0;
};

using TimerPointer = std::shared_ptr<Timer>;

/// One clock's timers, in the order in which they run.
struct TimerList {
    std::vector<TimerPointer> order;
    std::unordered_map<uint64_t, TimerPointer> byId;

    void add(TimerPointer timer) {
        // The first timer of a higher priority: a new 0 among 0, 0, 5 goes just before the 5,
        // behind its equals.
        const auto later = std::upper_bound(
            order.begin(), order.end(), timer->priority,
            [](int priority, const TimerPointer& other) { return priority < other->priority; });
        order.insert(later, timer);
        byId.emplace(timer->id.value, std::move(timer));
    }
    bool holds(const Timer& timer) const { return byId.contains(timer.id.value); }

    void run(Timer& timer, double seconds) {
        timer.waited += seconds;
        timer.sinceLastRun += seconds;
        // Summed frame times can fall a hair short of the interval; without the tolerance the run
        // would slip by a frame.
        if (timer.waited < timer.interval - SAME_TIME) return;
        // An interval shorter than the frame runs once and owes nothing.
        timer.waited = timer.interval < seconds - SAME_TIME ? 0 : timer.waited - timer.interval;
        // Ended before its last call, so running() is already false inside it. A count of 0 drops
        // to -1 and so also runs once.
        if (timer.left && --*timer.left <= 0) byId.erase(timer.id.value);
        const double since = std::exchange(timer.sinceLastRun, 0);
        guarded([&] { timer.call(since, timer.id); });
    }

    void advance(double seconds) {
        const int64_t frame = director().frameCount();
        // Callbacks may add timers, which would upset a loop over `order` itself. The copy also
        // keeps a timer alive while it runs, even if it stops itself.
        const std::vector<TimerPointer> pass = order;
        for (const TimerPointer& timer : pass) {
            // A timer stopped by an earlier one in this pass is still in the copy, but must not
            // run.
            if (!holds(*timer) || timer->bornInFrame == frame) continue;
            if (!timer->node) {
                run(*timer, seconds);
            } else if (timer->node->awake()) {
                // The callback may let go of the node's last owner; this holds the node until the
                // run is over.
                const auto alive = timer->node->shared_from_this();
                run(*timer, timer->node->ownTime(seconds));
            }
        }
        std::erase_if(order, [this](const TimerPointer& timer) { return !holds(*timer); });
    }

    void skip(double seconds) {
        for (const TimerPointer& timer : order) {
            if (!holds(*timer) || timer->interval <= FRAME) continue;
            if (timer->node && !timer->node->awake()) continue;
            // Capped so that it runs only once: with an interval of 10 and 4 waited, a skip of 60
            // leaves 10, not 64. The callback is still told the full time.
            timer->waited = std::min(timer->waited + seconds, timer->interval);
            timer->sinceLastRun += seconds;
        }
    }
};

TimerList scaled, real;
uint64_t lastTimer = 0;
std::optional<double> lastRealTime;

TimerId add(TimerList& list, double interval, TimerCall call, TimerCount count, int priority,
            Node* node) {
    // Both lists share the counter, so an id is in one of them at most; counting starts at 1, as 0
    // means no timer.
    const TimerId id{++lastTimer};
    list.add(std::make_shared<Timer>(
        Timer{id, std::move(call), interval, count, priority, node, director().frameCount()}));
    if (node) node->markTimers();
    return id;
}

}  // namespace

namespace timers {

TimerId every(double interval, TimerCall call, TimerCount count, Node* node) {
    return add(scaled, interval, std::move(call), count, 0, node);
}

TimerId once(double delay, TimerCall call, Node* node) {
    return add(scaled, delay, std::move(call), 1, 0, node);
}

TimerId nextFrame(TimerCall call, Node* node) {
    return add(scaled, 0, std::move(call), 1, 0, node);
}

TimerId perFrame(TimerCall call, int priority, Node* node) {
    return add(scaled, 0, std::move(call), {}, priority, node);
}

TimerId realEvery(double interval, TimerCall call, TimerCount count) {
    return add(real, interval, std::move(call), count, 0, nullptr);
}

void stop(TimerId id) {
    if (!scaled.byId.erase(id.value)) real.byId.erase(id.value);
}

void stopAll(const Node& node) {
    // Timers on the real clock never have a node, so that list needs no search.
    std::erase_if(scaled.byId, [&](const auto& entry) { return entry.second->node == &node; });
}

void stopAll() {
    // Taken out first: what their callbacks hold may stop other timers as it goes.
    const TimerList gone[] = {std::exchange(scaled, {}), std::exchange(real, {})};
    lastRealTime.reset();
}

bool running(TimerId id) { return scaled.byId.contains(id.value) || real.byId.contains(id.value); }

int count() { return int(scaled.byId.size() + real.byId.size()); }

void advance(double seconds) { scaled.advance(seconds); }

void advanceReal() {
    const double now = realNow();
    // The first call, also after stopAll(), has nothing to measure from and counts as one frame.
    const double last = std::exchange(lastRealTime, now).value_or(now - FRAME);
    real.advance(std::max(0.0, now - last));
}

void skip(double seconds) {
    advanceRealClock(seconds);
    // Moved along with the clock, or the next advanceReal() would count the skipped seconds a
    // second time.
    if (lastRealTime) *lastRealTime += seconds;
    scaled.skip(seconds);
    real.skip(seconds);
}

}  // namespace timers

TimerId TimerSet::keep(TimerId id) {
    // Ended ids are dropped only when the vector is about to grow, so a long-lived set doesn't
    // pile them up.
    if (ids_.size() >= 16 && ids_.size() == ids_.capacity())
        std::erase_if(ids_, [](TimerId old) { return !timers::running(old); });
    ids_.push_back(id);
    return id;
}

void TimerSet::stopAll() {
    for (const TimerId id : std::exchange(ids_, {})) timers::stop(id);
}

}  // namespace engine
