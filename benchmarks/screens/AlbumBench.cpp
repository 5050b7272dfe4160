#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/town/hall/Options.h"
#include "app/module/town/hall/albums/CardPetController.h"

namespace {

using namespace game;

/// All frames from the tap to the new page with its figures, drawing aside; forth and back between
/// two pages of the pets' album (1) or that of equipment (2). With 0 the same frames without a
/// turn.
void TurningAnAlbumsPage(benchmark::State& state) {
    constexpr int FRAMES = 40;
    const int kind = int(state.range(0));
    LocalGame game;
    game.enterRich();
    auto& album = dynamic_cast<hall::CardPetController&>(
        *ixo.game->openUI(hall::CARD_PET, {.tp = AlbumKind(std::max(kind, 1))}));
    game.settle();
    int step = -1;
    const auto turn = [&] {
        if (kind) album.turn(step = -step);
        game.frames(FRAMES);
    };
    turn();
    turn();
    for (auto _ : state) turn();
}
BENCHMARK(TurningAnAlbumsPage)->DenseRange(0, 2)->Unit(benchmark::kMillisecond);

}  // namespace
