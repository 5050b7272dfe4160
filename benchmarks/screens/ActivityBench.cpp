#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/Options.h"
#include "proto/server_activity.pb.h"
#include "server/game/GameServer.h"

namespace {

using namespace game;

/// On the server's 29th day both carnivals run.
void enterTheFestival(LocalGame& game, int day = 29) {
    game.server.state<saved::ActivityCalendar>().set_opened(game.server.now() -
                                                            (day - 1) * server::DAY);
    game.enterRich();
}

/// As at a login: nothing was counted yet.
void AllDotsOfTheActivities(benchmark::State& state) {
    LocalGame game;
    enterTheFestival(game);
    ActivityListData& record = ixo.user->activity;
    for (auto _ : state) {
        ActivityListData fresh;
        fresh.current = record.current;
        fresh.info = record.info;
        fresh.initPoint();
        benchmark::DoNotOptimize(fresh.pointList);
    }
    state.counters["activities"] = double(record.current.size());
}
BENCHMARK(AllDotsOfTheActivities)->Unit(benchmark::kMicrosecond);

/// Up to the request for the first tab, with the pictures loaded by an earlier opening.
void OpeningTheActivities(benchmark::State& state) {
    LocalGame game;
    enterTheFestival(game);
    for (auto _ : state) {
        ixo.game->openUI(activity::ACTIVITY_FRAME);
        state.PauseTiming();
        game.settle();
        ixo.game->closeUI(activity::ACTIVITY_FRAME);
        state.ResumeTiming();
    }
}
BENCHMARK(OpeningTheActivities)->Unit(benchmark::kMillisecond)->Iterations(50);

/// The first showing of a tab, which also makes it.
void ShowingAnActivity(benchmark::State& state) {
    LocalGame game;
    enterTheFestival(game);
    const int kind = int(state.range());
    const activity::TabOptions options{*ixo.user->activity.hasActivity(kind), {}};
    for (auto _ : state) activity::TabKind::of(kind).make(options)->onEnter();
}
BENCHMARK(ShowingAnActivity)
    ->Arg(activity_kind::POWER_GOALS)
    ->Arg(activity_kind::CHECK_IN)
    ->Arg(activity_kind::SEVEN_DAYS)
    ->Arg(activity_kind::FESTIVAL_CARNIVAL)
    ->Unit(benchmark::kMillisecond);

/// The same for the tabs that sell, exchange and rank, each on a day when it runs.
void ShowingAnOffer(benchmark::State& state) {
    LocalGame game;
    const int kind = int(state.range(0));
    enterTheFestival(game, int(state.range(1)));
    const activity::TabKind& tab = activity::TabKind::of(kind);
    tab.fetch(kind, [] {});
    game.settle();
    const activity::TabOptions options{*ixo.user->activity.hasActivity(kind), {}};
    for (auto _ : state) tab.make(options)->onEnter();
}
BENCHMARK(ShowingAnOffer)
    ->Args({activity_kind::GOD_OF_WEALTH, 1})
    ->Args({activity_kind::POWER_RANK, 1})
    ->Args({activity_kind::VIP_GIFTS, 1})
    ->Args({activity_kind::SCORE_RANK, 36})
    ->Args({activity_kind::MASCOT_SHOP, 23})
    ->Args({activity_kind::MYSTERY_BOXES, 29})
    ->Unit(benchmark::kMillisecond);

}  // namespace
