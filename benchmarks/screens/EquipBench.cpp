#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/model/heroes/CharacterRecord.h"
#include "app/module/goods/equip/Options.h"
#include "app/module/goods/smelt/Options.h"
#include "server/game/Trade.h"

namespace {

using namespace game;

/// Opens and closes a screen for a player with every pet and 2,000 pieces. The pictures are loaded
/// by an earlier opening.
template <class Options>
void opening(benchmark::State& state, Screen<Options> screen, Options options) {
    LocalGame game;
    game.enterRich([](server::Role& role) {
        const auto& kinds = role.tables().all<EquipRow>();
        for (size_t i = 0; role.data().equip_list_size() < 2000; ++i)
            server::Trade(role).give(kinds[i % kinds.size()].ID);
    });
    const auto openAndClose = [&] {
        ixo.game->openUI(screen, options);
        ixo.game->closeUI(screen);
    };
    openAndClose();
    for (auto _ : state) {
        openAndClose();
        state.PauseTiming();
        game.frames();  // frees what has ended, which the next opening would search
        state.ResumeTiming();
    }
}

void OpeningTheEquipment(benchmark::State& state) {
    opening(state, equip::EQUIP, {.selectChar = LEADER});
}
BENCHMARK(OpeningTheEquipment)->Unit(benchmark::kMillisecond);

void OpeningTheMeltingPot(benchmark::State& state) { opening(state, smelt::SMELT, {{"melt"}}); }
BENCHMARK(OpeningTheMeltingPot)->Unit(benchmark::kMillisecond);

}  // namespace
