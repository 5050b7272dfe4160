#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/module/campaign/Options.h"

namespace {

using namespace game;

/// Builds the map, at the world or at a full area with four bosses, and frees it. The scene that
/// shows the same meanwhile keeps the pictures loaded.
void OpenCampaignMap(benchmark::State& state) {
    LocalGame game;
    game.enterRich();
    const campaign::PveOptions place =
        state.range(0) ? campaign::PveOptions{5, 80050003} : campaign::PveOptions();
    ixo.game->openScene(campaign::PVE, place);
    Sandbox::until([] { return ixo.layers->sceneLayer->find("ui_area"); });
    const ScreenRow& row = *Screens::find(campaign::PVE);
    for (auto _ : state) row.make()->open(row, {.preload = false}, place);
}
BENCHMARK(OpenCampaignMap)->ArgName("area")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
