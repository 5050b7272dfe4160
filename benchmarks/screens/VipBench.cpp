#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/store/vip/Options.h"

namespace {

using namespace game;

/// Made anew each time, with the pictures loaded by an earlier opening.
void OpeningAVipScreen(benchmark::State& state, ScreenName screen) {
    LocalGame game;
    game.enterRich();
    ixo.game->openUI(screen);
    for (auto _ : state) {
        state.PauseTiming();
        ixo.game->closeUI(screen);
        state.ResumeTiming();
        ixo.game->openUI(screen);
    }
}
BENCHMARK_CAPTURE(OpeningAVipScreen, store, vip::VIP_PAY)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(50);
BENCHMARK_CAPTURE(OpeningAVipScreen, levels, vip::VIP_INFO)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(50);

}  // namespace
