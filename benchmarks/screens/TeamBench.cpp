#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/heroes/team/Options.h"
#include "server/game/Role.h"
#include "server/game/roles/RaisedRoles.h"

namespace {

using namespace game;

/// With every pet of the game, five in the line-up, and the pictures loaded by an earlier opening.
void OpeningTheFormation(benchmark::State& state) {
    LocalGame game;
    game.enterRich([](server::Role& role) {
        const auto& pets = role.data().pet_list();
        server::lineUp(role, {pets[0].id(), pets[1].id(), pets[2].id(), pets[3].id()});
    });
    const auto openAndClose = [] {
        ixo.game->openUI(team::TEAM, {.type = BattleType::PVE});
        ixo.game->closeUI(team::TEAM);
    };
    openAndClose();
    for (auto _ : state) openAndClose();
    state.counters["pets"] = double(ixo.user->pets.list.size());
}
BENCHMARK(OpeningTheFormation)->Unit(benchmark::kMillisecond);

}  // namespace
