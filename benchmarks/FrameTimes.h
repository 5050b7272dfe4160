/*
 * Collects the processor time of single frames and reports the slow end of them as counters;
 * `report` reads the last sample, so at least one `measure` has to come before it.
 */
#pragma once

#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <vector>

/// Of this thread, in seconds.
inline double processorTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + 1e-9 * double(time.tv_nsec);
}

/// Finds the hitches that a mean hides.
class FrameTimes {
public:
    template <class Frame>
    void measure(Frame frame) {
        const double start = processorTime();
        frame();
        times_.push_back(processorTime() - start);
    }
    void report(benchmark::State& state) {
        std::ranges::sort(times_);
        // 200 samples give index 198, the second slowest; up to 100 samples give the slowest
        // itself.
        state.counters["99% ms"] = 1000 * times_[times_.size() * 99 / 100];
        state.counters["slowest ms"] = 1000 * times_.back();
    }

private:
    std::vector<double> times_;
};
