/*
 * Counts heap allocations by replacing the global `operator new`, and uses the count to show what
 * posting an event costs. The replacement holds for the whole program this is linked into.
 */
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <new>

#include "app/events/EventManager.h"

namespace {

int64_t allocations = 0;

}  // namespace

// The standard array and non-throwing forms call this one by default, so they are counted as well.
[[gnu::noinline]] void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

/// News for ten listeners; the counter shows what a post allocates, which has to be nothing.
static void TenListenersHearAnEvent(benchmark::State& state) {
    struct Change {
        int64_t coins;
    };
    constexpr game::Event<Change> CHANGED{"changed"};
    game::EventManager events;
    game::ListenerSet listeners(events);
    int64_t heard = 0;
    for (int i = 0; i < 10; ++i)
        listeners.add(CHANGED, [&heard](const Change& change) { heard += change.coins; });
    // Read after the listeners have been added, so that their registration does not count.
    const int64_t before = allocations;
    for (auto _ : state) events.post(CHANGED, {1});
    state.counters["allocations"] =
        benchmark::Counter(double(allocations - before), benchmark::Counter::kAvgIterations);
    benchmark::DoNotOptimize(heard);
}
BENCHMARK(TenListenersHearAnEvent);
