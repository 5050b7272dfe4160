#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/influence/Options.h"
#include "app/services/influence/InfluenceData.h"
#include "server/game/influence/InfluenceWar.h"

namespace {

using namespace game;

/// One frame while the war's map is open, with its four countdowns; with 0, of the empty scene.
void AFrameOfTheWarsMap(benchmark::State& state) {
    LocalGame game;
    game.enterAt(60, server::enlist);
    ixo.influence->getInfo({}, false);
    game.settle();
    if (state.range(0)) ixo.game->openUI(influence::INF_MAP);
    game.frames(60);
    for (auto _ : state) game.frames();
}
BENCHMARK(AFrameOfTheWarsMap)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
