#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

namespace engine {

class Node;

/// Names one timer; never used again. Stopping an unknown one does nothing.
struct TimerId {
    uint64_t value = 0;
    explicit operator bool() const { return value != 0; }
    bool operator==(const TimerId&) const = default;
};

/// What a timer calls. The function may take the seconds since its previous run and its own id,
/// only the seconds, or nothing.
class TimerCall {
public:
    template <class Call>
    TimerCall(Call call) {
        if constexpr (std::is_invocable_v<Call, double, TimerId>)
            call_ = std::move(call);
        else if constexpr (std::is_invocable_v<Call, double>)
            call_ = [call = std::move(call)](double seconds, TimerId) mutable { call(seconds); };
        else
            call_ = [call = std::move(call)](double, TimerId) mutable { call(); };
    }
    void operator()(double seconds, TimerId id) const { call_(seconds, id); }

private:
    std::function<void(double, TimerId)> call_;
};

/// How often a timer runs: n times (0 or less: once), or until it is stopped.
using TimerCount = std::optional<int>;

/// Timers that follow the game's time scale, in one list with the per-frame callbacks: lower
/// priority first, then in order of adding. A timer started now first runs in the next frame.
///
/// With a node, a timer waits while the node is paused or off the scene, and ends when the node is
/// removed. Without one it always runs.
namespace timers {

TimerId every(double interval, TimerCall call, TimerCount count = {}, Node* node = nullptr);
TimerId once(double delay, TimerCall call, Node* node = nullptr);
TimerId nextFrame(TimerCall call, Node* node = nullptr);
TimerId perFrame(TimerCall call, int priority = 0, Node* node = nullptr);
/// On the real clock: network, game clock and time-outs. What a stall has missed isn't made up for.
TimerId realEvery(double interval, TimerCall call, TimerCount count = {});

void stop(TimerId id);
void stopAll(const Node& node);
/// All timers of everybody.
void stopAll();
bool running(TimerId id);
int count();

void advance(double seconds);
void advanceReal();
/// Moves the controlled clock on without frames: a timer that falls due meanwhile runs once, in the
/// next frame.
void skip(double seconds);

}  // namespace timers

/// The timers of one owner: stopped together, at the latest when the owner goes.
class TimerSet {
public:
    TimerSet() = default;
    TimerSet(const TimerSet&) = delete;
    TimerSet& operator=(const TimerSet&) = delete;
    ~TimerSet() { stopAll(); }

    TimerId every(double interval, TimerCall call, TimerCount count = {}) {
        return keep(timers::every(interval, std::move(call), count));
    }
    TimerId once(double delay, TimerCall call) {
        return keep(timers::once(delay, std::move(call)));
    }
    TimerId nextFrame(TimerCall call) { return keep(timers::nextFrame(std::move(call))); }
    TimerId perFrame(TimerCall call, int priority = 0) {
        return keep(timers::perFrame(std::move(call), priority));
    }
    TimerId realEvery(double interval, TimerCall call, TimerCount count = {}) {
        return keep(timers::realEvery(interval, std::move(call), count));
    }
    void stop(TimerId id) { timers::stop(id); }
    void stopAll();

private:
    TimerId keep(TimerId id);

    std::vector<TimerId> ids_;
};

}  // namespace engine
