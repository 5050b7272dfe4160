#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/extension/mvc/Controller.h"
#include "app/extension/ui/TableNode.h"
#include "app/manager/GameManager.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/pet/Options.h"
#include "server/game/Role.h"
#include "server/game/heroes/Formations.h"
#include "server/game/roles/RaisedRoles.h"

namespace {

using namespace game;

/// With a full bag, which the dots of each cell look through.
void enterWithPets(LocalGame& game, int64_t count) {
    game.enterRich([count](server::Role& role) {
        server::lineUp(role, {});
        auto& pets = *role.data().mutable_pet_list();
        while (pets.size() > count) pets.RemoveLast();
        server::updatePower(role);
    });
}

/// The pictures are loaded by an earlier opening.
void OpeningThePetList(benchmark::State& state) {
    LocalGame game;
    enterWithPets(game, state.range(0));
    const auto openAndClose = [] {
        ixo.game->openUI(pet::PET);
        ixo.game->closeUI(pet::PET);
    };
    openAndClose();
    for (auto _ : state) {
        openAndClose();
        state.PauseTiming();
        game.frames();  // frees what has ended, which the next opening would search
        state.ResumeTiming();
    }
}
BENCHMARK(OpeningThePetList)->Arg(64)->Unit(benchmark::kMillisecond);

/// A row comes into sight at each step; only the player's own pets are listed.
void ScrollingThePetList(benchmark::State& state) {
    LocalGame game;
    enterWithPets(game, state.range(0));
    const Controller& list = *ixo.game->openUI(pet::PET, {.tp = pet::PetListOptions::PICK});
    engine::TableView& table = common::childOf<ex::TableNode>(list.view().get("n_view"))->table();
    const int last = table.count() - 4;
    int row = 0, step = 1;
    for (auto _ : state) {
        table.focus(row += step);
        if (row == 0 || row == last) step = -step;
    }
}
BENCHMARK(ScrollingThePetList)->Arg(12)->Arg(64)->Unit(benchmark::kMicrosecond);

}  // namespace
