#include <benchmark/benchmark.h>
#include <malloc.h>

#include "app/LocalGame.h"
#include "app/combat/RandomTeam.h"
#include "app/combat/units/Unit.h"
#include "app/extension/mvc/Preloader.h"
#include "app/module/battle/Bout.h"
#include "app/module/battle/FightAfterFight.h"
#include "app/module/battle/FightPreload.h"
#include "benchmarks/FrameTimes.h"
#include "engine/debug/Counters.h"
#include "engine/draw/Window.h"

using namespace game;
using namespace engine;

namespace {

/// A leader and six pets, and three more behind them.
combat::Team tenOfAnybody(combat::Dice& dice) {
    combat::Team team = combat::randomTeam(*ixo.data, dice, 60, 7);
    const combat::Team more = combat::randomTeam(*ixo.data, dice, 60, 4);
    for (int slot = 8; slot <= 10; ++slot)
        team.role_list.push_back({slot, more.role_list[size_t(slot - 7)].role});
    return team;
}

/// A frame of ten against ten at double speed: the fight's steps, the views with their effects and
/// numbers, and the way to the rasteriser, whose window is so small that pixels cost next to
/// nothing. Combos get no cut-scenes, which would hold everybody else still.
void FrameOfTwentyUnits(benchmark::State& state) {
    LocalGame game;
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    window::open({.width = 71, .height = 40});
    combat::Dice dice(1);
    battle::Bout bout;
    bout.cutScenes = false;
    const combat::Team left = tenOfAnybody(dice);
    bout.duel(left, tenOfAnybody(dice));
    bout.setSpeed(2 * battle::SPEEDUP_BATTLE);
    bout.fight->stop();
    Preloader files;
    for (const std::string& file : battle::filesToPreload(bout.fight->preview())) files.add(file);
    files.start([&] { bout.fight->run(); });
    game.until([&] { return bout.fight->isRunning(); }, 1'000'000);

    const size_t textures = debug::counters().textures.size();
    FrameTimes times;
    for (auto _ : state) {
        for (const auto& [key, role] : bout.roles.list())
            static_cast<combat::Unit*>(role->logic())->setHP(role->data().HP * 100);
        times.measure([] { director().step(); });
    }
    times.report(state);
    state.counters["draw calls"] = window::drawCalls();
    state.counters["late loads"] = double(debug::counters().textures.size() - textures);
}
BENCHMARK(FrameOfTwentyUnits)->Unit(benchmark::kMicrosecond)->Iterations(1500);

/// What twenty whole fights leave behind, after two that have filled the caches.
void TwentyFights(benchmark::State& state) {
    struct : battle::FightAfterFight {
        void TestBody() override {}
    } game;
    game.prepare();
    game.fightOnce();
    game.fightOnce();
    const auto before = game.held();
    const auto bytes = double(mallinfo2().uordblks);
    for (auto _ : state) game.fightOnce();
    state.counters["KB left"] = (double(mallinfo2().uordblks) - bytes) / 1024;
    const auto after = game.held();
    state.counters["nodes left"] = after.nodes - before.nodes;
    state.counters["textures left"] =
        double(std::ssize(after.textures) - std::ssize(before.textures));
}
BENCHMARK(TwentyFights)->Unit(benchmark::kMillisecond)->Iterations(20);

}  // namespace
