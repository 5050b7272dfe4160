/*
 * Works out which moments of the daily and weekly hooks fall within a span of time, and runs them
 * in order with the clock stopped at each. An Agenda is filled from the registered hooks first and
 * run afterwards, so that different kinds of hooks interleave by time. Hooks that repeat every few
 * seconds come last, outside the agenda, with one call at most.
 */
#include "server/game/Schedule.h"

#include <algorithm>
#include <map>

#include "proto/server_world.pb.h"
#include "server/game/Hooks.h"
#include "server/game/Role.h"

namespace server {

namespace {

constexpr int64_t LONGEST_CATCH_UP = 5 * WEEK;
// Only its place within the week matters, since `first` works with remainders.
constexpr int64_t A_SUNDAY = game::weekStart(0) - DAY;

/// What is due within a span of time, in order.
class Agenda {
public:
    Agenda(World& world, int64_t from, int64_t to) : world_(world), from_(from), to_(to) {}

    /// The first time after the span's start at which the wall clock is `offset` into a period.
    int64_t first(int64_t period, int64_t offset) const {
        // A start that lies exactly on a moment yields the next one. With no timezone, a period of
        // 60 and offset 0, both 120 and 130 give 180.
        return from_ + period - (from_ + world_.clock.timezone() - offset) % period;
    }
    template <class Call>
    void repeat(int64_t period, int64_t offset, int64_t after, const Call& call) {
        // Moments up to `after` are dropped, so a hook that passes `happened` isn't repeated when
        // the clock was set back.
        for (int64_t time = first(period, offset); time <= to_; time += period)
            if (time > after) due_.emplace(time, call);
    }
    void run() {
        for (const auto& [time, call] : due_) {
            const Clock::Stop stop(world_.clock, double(time));
            call();
        }
    }

private:
    World& world_;
    int64_t from_, to_;
    // Equal times keep the order in which they were added, which puts the roles' new day before
    // the world's hooks.
    std::multimap<int64_t, std::function<void()>> due_;
};

}  // namespace

void runSchedule(World& world, int64_t from, int64_t to) {
    Agenda agenda(world, std::max(from, to - LONGEST_CATCH_UP), to);
    const int64_t happened = std::as_const(world).state<saved::WorldFacts>().happened_until();
    const auto forWorld = [&world](const auto* hook) {
        return [&world, hook] { world.attempt([&] { hook->call(world); }); };
    };
    for (const OnNewDay* hook : Hooks::all<OnNewDay>())
        agenda.repeat(DAY, hook->at, happened, [&world, hook] {
            // The roles are looked up when the moment comes, and each gets an attempt of its own.
            for (Role* role : world.roles()) world.attempt([&] { hook->call(*role); });
        });
    for (const Daily* hook : Hooks::all<Daily>())
        agenda.repeat(DAY, hook->at, hook->once ? happened : 0, forWorld(hook));
    for (const Weekly* hook : Hooks::all<Weekly>())
        agenda.repeat(WEEK, A_SUNDAY + int(hook->day) * DAY + hook->at, 0, forWorld(hook));
    agenda.run();

    for (const Every* hook : Hooks::all<Every>())
        if (agenda.first(hook->seconds, 0) <= to) forWorld(hook)();
}

}  // namespace server
