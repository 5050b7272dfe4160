#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/config/story/GuideIds.h"
#include "app/config/story/GuideScript.h"
#include "app/config/table/Tables.h"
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

/// A guide that waits for its page, and looks in every frame whether the player is further already.
void WaitingGuideFrame(benchmark::State& state) {
    using game::GuideStep;
    LocalGame game;
    game.enter();
    std::vector<GuideStep> steps(2);
    steps[0].ui = 4;
    steps[0].skips = {{152}, {203}, {201}};
    steps[1].kind = GuideStep::Kind::CLEAR;
    ixo.data->put<game::GuideScriptRow>({{1, game::GUIDE_ID::FIRST_EGG, false, steps}});
    TriggerEngine& story = TriggerEngine::running();
    story.activateGuide(game::GUIDE_ID::FIRST_EGG);
    for (auto _ : state) story.update(1.0 / 60);
}
BENCHMARK(WaitingGuideFrame)->Unit(benchmark::kMicrosecond);

}  // namespace
