#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/module/challenge/hub/Options.h"
#include "app/module/challenge/worldboss/Options.h"
#include "engine/debug/Fingers.h"
#include "proto/challenge.pb.h"
#include "server/game/GameServer.h"

namespace {

using namespace game;

/// A whole frame, not drawn, while a finger turns the dial to and fro.
void TurningTheChallengeDial(benchmark::State& state) {
    LocalGame game;
    game.enterAt(50);
    ixo.game->openScene(challenge::PVE_MENU);
    Sandbox::until([] { return ixo.layers->sceneLayer->find("panorama"); });
    Sandbox::wait(2s);
    engine::fingers::press(engine::Vec2{100, 300});
    int frame = 0;
    for (auto _ : state) {
        engine::fingers::move(engine::Vec2{100.0 + 15 * std::abs(++frame % 120 - 60), 300});
        Sandbox::frames();
    }
}
BENCHMARK(TurningTheChallengeDial)->Unit(benchmark::kMillisecond);

/// A whole frame, not drawn, with 240 blows a second. The server's sending is counted too.
void BlowsOnTheWorldBoss(benchmark::State& state) {
    LocalGame game;
    game.enterAt(50);
    game.skipTo("12:01");
    ixo.game->openUI(challenge::PVE_WORLD_BOSS);
    Sandbox::wait(2s);
    pb::WBFightNotify blow;
    blow.mutable_role_damage()->set_nickname("Somebody");
    blow.mutable_role_damage()->set_damage(1);
    for (auto _ : state) {
        for (int i = 0; i < 4; ++i) game.server.tellAll("worldboss.notify", blow);
        Sandbox::frames();
    }
}
BENCHMARK(BlowsOnTheWorldBoss)->Unit(benchmark::kMillisecond);

}  // namespace
