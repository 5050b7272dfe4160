/*
 * Measures what a stretch of code leaves behind. Constructing a Leftovers takes a snapshot of
 * nodes, textures, timers and memory; report takes a second one and writes the differences into
 * the benchmark's counters. It therefore belongs after the warm-up, whose caches would otherwise
 * count as growth.
 */
#pragma once

#include <benchmark/benchmark.h>
#include <malloc.h>
#include <unistd.h>

#include <cmath>
#include <fstream>

#include "engine/debug/Counters.h"
#include "engine/scene/Director.h"

/// What is there more than at the start.
class Leftovers {
public:
    void report(benchmark::State& state) const {
        const Held now;
        state.counters["nodes"] = now.nodes - before_.nodes;
        state.counters["textures"] = now.textures - before_.textures;
        state.counters["timers"] = now.timers - before_.timers;
        state.counters["KB"] = std::round((now.bytes - before_.bytes) / 1024);
        state.counters["resident KB"] = std::round((now.resident - before_.resident) / 1024);
    }

private:
    struct Held {
        Held() {
            const engine::debug::Counters counters = engine::debug::counters();
            for (const auto& [kind, count] : counters.nodes) nodes += count;
            textures = double(counters.textures.size());
            timers = counters.timers;
            // uordblks leaves out the large blocks that malloc maps on their own; hblkhd adds
            // these.
            bytes = double(mallinfo2().uordblks + mallinfo2().hblkhd);
            double all;
            std::ifstream("/proc/self/statm") >> all >> resident;
            resident *= double(sysconf(_SC_PAGESIZE));
        }
        double nodes = 0, textures, timers, bytes, resident = 0;
    };
    const Held before_;
};

/// Frames run on undrawn: the graphics driver's memory comes and goes as it likes.
struct Undrawn {
    // Gives the director its drawing back, also when the scope is left by an exception.
    ~Undrawn() { engine::director().drawFrame = draw; }
    const std::function<void()> draw = std::exchange(engine::director().drawFrame, nullptr);
};
