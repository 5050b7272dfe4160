/*
 * Times the bag with a given number of pieces of equipment: opening and closing its screen,
 * listing its entries without a screen, and scrolling its table. Each benchmark starts a game of
 * its own and fills the equipment list before it opens or lists anything, and the loops then work
 * on that same list.
 */
#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/table/Tables.h"
#include "app/extension/mvc/Controller.h"
#include "app/extension/ui/TableNode.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/goods/bag/BagEntries.h"

namespace {

using namespace game;

/// Pieces of equipment of which no two are alike, so that each has a cell.
void enterWithThings(LocalGame& game, int64_t count) {
    game.enterAt(30);
    const auto& rows = ixo.data->all<EquipRow>();
    std::vector<EquipRecord> things;
    // Goes round the table as often as needed and skips rows whose Destiny_C isn't 0, so at least
    // one row must have 0. The level is the number of the round: with 300 rows, i = 5 gives level
    // 0 and i = 305 the same row at level 1, so the two still differ.
    for (int64_t i = 0; std::ssize(things) < count; ++i)
        if (const EquipRow& row = rows[size_t(i) % rows.size()]; row.Destiny_C == 0)
            things.push_back({.guid = i + 1, .id = row.ID, .level = int(i / std::ssize(rows))});
    ixo.user->equips.list.assign(std::move(things));
}

/// The pictures are loaded by an earlier opening.
void OpeningTheBag(benchmark::State& state) {
    LocalGame game;
    enterWithThings(game, state.range(0));
    const auto openAndClose = [] {
        ixo.game->openUI(bag::BAG);
        ixo.game->closeUI(bag::BAG);
    };
    openAndClose();
    for (auto _ : state) openAndClose();
}
BENCHMARK(OpeningTheBag)->Arg(20)->Arg(2000)->Unit(benchmark::kMillisecond);

void ListingTheBag(benchmark::State& state) {
    LocalGame game;
    enterWithThings(game, state.range(0));
    for (auto _ : state) benchmark::DoNotOptimize(bag::bagEntries(BagTab::ALL));
}
BENCHMARK(ListingTheBag)->Arg(2000)->Unit(benchmark::kMillisecond);

/// A row comes into sight at each step. 40 things are the fewest that scroll some rows.
void ScrollingTheBag(benchmark::State& state) {
    LocalGame game;
    enterWithThings(game, state.range(0));
    const Controller& screen = *ixo.game->openUI(bag::BAG);
    engine::TableView& table =
        common::childOf<common::CellListBase>(screen.view().get("list"))->table().table();
    // The row in focus swings between 0 and this one. With 8 rows it is 2, and the focus goes 1,
    // 2, 1, 0, 1: no step stands still, and none leaves the table.
    const int last = table.count() - 6;
    int row = 0, step = 1;
    for (auto _ : state) {
        table.focus(row += step);
        if (row == 0 || row == last) step = -step;
    }
}
BENCHMARK(ScrollingTheBag)->Arg(40)->Arg(2000)->Unit(benchmark::kMicrosecond);

}  // namespace
