/*
 * Times what a held upgrade button costs once it has already been held for a while. Both buttons
 * get half of the earlier steps each, and the loop then goes on with the second one, so a cost
 * that grows with the steps shows between the small and the large argument.
 */
#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/CharacterRecord.h"
#include "app/module/heroes/pet/Options.h"
#include "engine/debug/Fingers.h"
#include "server/game/heroes/Heroes.h"

namespace {

using namespace game;

/// Half a second of a held button, with its request, reply and frames, after so many steps before.
void StepOfAHeldButton(benchmark::State& state) {
    constexpr int64_t PET = 10090006;
    constexpr int FRAMES_A_STEP = 30;
    LocalGame game;
    game.enterRich([](server::Role& role) {
        server::petOf(role, PET).set_star(7);
        server::petOf(role, PET).mutable_awakedata()->set_status(1);
    });
    game.give(petFragment(PET), 8000);
    ixo.game->openUI(pet::PET_FOSTER, {.rid = PET, .tab = Growth::STAR});
    game.frames(FRAMES_A_STEP);
    const auto holdFor = [&](const char* button, int64_t steps) {
        engine::fingers::press(button);
        game.frames(int(steps) * FRAMES_A_STEP);
    };
    // For 100 steps this is 50 on each button, or 1500 frames.
    holdFor("kind_1.b_lvl", state.range(0) / 2);
    engine::fingers::release();
    // Not released afterwards: the timed frames need the finger still down.
    holdFor("kind_2.b_lvl", state.range(0) / 2);
    for (auto _ : state) game.frames(FRAMES_A_STEP);
    const Awakening& reached = getBaseData(PET)->awakedata;
    state.counters["levels"] = reached.lijx_lv + reached.jingjx_lv;
}
BENCHMARK(StepOfAHeldButton)->Arg(4)->Arg(100)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
