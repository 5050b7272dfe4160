#include <benchmark/benchmark.h>

#include "app/BuildConfig.h"
#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/SceneManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/module/common/Options.h"
#include "app/module/heroes/create/Options.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "app/module/town/main/Options.h"
#include "app/module/town/main/Scene.h"
#include "benchmarks/FrameTimes.h"
#include "engine/debug/Fingers.h"
#include "engine/draw/Window.h"
#include "server/game/Role.h"

namespace {

using namespace game;

/// Amber Gorge has the most elements of all maps.
constexpr int64_t FULLEST = 70030004;

void enterWithPets(LocalGame& game) {
    game.enterRich([](server::Role& role) {
        for (const int i : {0, 1})
            role.data().mutable_leader()->mutable_follow()->add_pet_list(
                role.data().pet_list(i).id());
    });
}

void awaitTown() {
    Sandbox::until([] {
        return ixo.game->inScene(town::MAIN) && !ixo.game->checkUIExist(common::SCENE_LOADING);
    });
}

/// The party runs to and fro. The window is so small that the pixels cost next to nothing.
void FullestTownFrame(benchmark::State& state) {
    LocalGame game;
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    engine::window::open({.width = 71, .height = 40});
    enterWithPets(game);
    game.player().campsite = FULLEST;
    preloadMain();
    awaitTown();
    const auto leader = ixo.layers->sceneLayer->get<town::Scene>(town::MAIN.name).master();
    FrameTimes times;
    for (auto _ : state) {
        if (!leader->moving()) leader->move(leader->x() > 1000 ? 300 : 2000);
        times.measure([] { Sandbox::frames(); });
    }
    times.report(state);
    state.counters["draw calls"] = engine::window::drawCalls();
}
BENCHMARK(FullestTownFrame)->Unit(benchmark::kMicrosecond);

/// All the work from the tap on a role until its leader can walk; frames don't wait.
void FromRoleToRoad(benchmark::State& state) {
    LocalGame game;
    enterWithPets(game);
    for (auto _ : state) {
        state.PauseTiming();
        ixo.center->changerole();
        game.wait(0.5s);
        state.ResumeTiming();
        engine::fingers::tap("enterButton");
        awaitTown();
    }
}
BENCHMARK(FromRoleToRoad)->Unit(benchmark::kMillisecond);

}  // namespace
