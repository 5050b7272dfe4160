#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/manager/triggers/core/TriggerEngine.h"

namespace {

using game::triggers::TriggerEngine;

/// Every chain of the story at once, all waiting: far more than a player ever has.
void WaitingStoriesFrame(benchmark::State& state) {
    LocalGame game;
    game.enter();
    TriggerEngine& story = TriggerEngine::running();
    story.town.incampsite = true;
    for (const game::EventRow* first : story.configure.getCampsiteChains())
        story.addEvent(first->ID);
    for (auto _ : state) story.update(1.0 / 60);
}
BENCHMARK(WaitingStoriesFrame)->Unit(benchmark::kMicrosecond);

}  // namespace
