#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/extension/ui/TableNode.h"
#include "app/manager/GameManager.h"
#include "app/module/arena/rank/Options.h"
#include "app/module/common/lists/CellList.h"
#include "benchmarks/FrameTimes.h"
#include "server/game/GameServer.h"

namespace {

using namespace game;

int figuresIn(const engine::Node& tree) {
    int figures = dynamic_cast<const Character*>(&tree) != nullptr;
    for (const engine::NodePtr& child : tree.children()) figures += figuresIn(*child);
    return figures;
}

/// One frame of a leaderboard that has grown to so many players, while it is scrolled to and fro.
void ScrollingALeaderboard(benchmark::State& state) {
    constexpr double STEP = 20, WAY = 2000;
    const size_t players = size_t(state.range(0));
    LocalGame game;
    game.enterAt(30);
    for (size_t i = game.server.population().size(); i < players; ++i)
        game.server.addPlayer("Guest" + std::to_string(i), 10 + int(i % 90));
    Controller& screen = *ixo.game->openUI(rank::RANK);
    game.settle();
    auto& strip = dynamic_cast<common::CellListBase&>(*screen.view().get("cards").children()[0]);
    while (ixo.rank->getRankList(RankingType::POWER).group.size() < players) {
        strip.scrollTo(int(players));
        game.frames(2);
        game.settle();
    }

    // It keeps clear of the end, where the next page would be asked for.
    engine::TableView& table = strip.table().table();
    const double far = table.leastOffset().x + 500;
    double moved = 0;
    FrameTimes times;
    for (auto _ : state) {
        moved = std::fmod(moved + STEP, 2 * WAY);
        table.scrollTo({far + WAY - std::abs(WAY - moved), 0});
        times.measure([] { Sandbox::frames(); });
    }
    times.report(state);
    state.counters["figures"] = figuresIn(strip);
}
BENCHMARK(ScrollingALeaderboard)->Arg(20)->Arg(200)->Unit(benchmark::kMicrosecond);

}  // namespace
