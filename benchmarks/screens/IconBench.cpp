#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/config/goods/Item.h"
#include "app/config/table/Tables.h"
#include "app/module/common/goods/RewardGrid.h"

using namespace game;
using namespace game::common;

namespace {

constexpr size_t PAGE = 48;
const engine::Size BOX{800, 600};

/// One of two pages of a bag, with all kinds and grades.
std::vector<IconData> page(size_t number) {
    const auto& items = ixo.data->all<ItemRow>();
    std::vector<IconData> icons;
    for (size_t i = 0; i < PAGE; ++i)
        icons.push_back({items[(2 * i + number) * items.size() / (2 * PAGE)].ID, int64_t(i) * 37});
    return icons;
}

/// The pictures are loaded, the icons are new.
void IconGridMade(benchmark::State& state) {
    const LocalGame game;
    const std::vector<IconData> icons = page(0);
    for (auto _ : state) {
        engine::make<RewardGrid>(BOX, RewardGridOptions{.columns = 8})->setRewards(icons);
        state.PauseTiming();
        Sandbox::frames(1);  // clears away the timers of the icons that are gone
        state.ResumeTiming();
    }
}
BENCHMARK(IconGridMade)->Unit(benchmark::kMillisecond);

/// Every icon gets another item.
void IconGridFilled(benchmark::State& state) {
    const LocalGame game;
    const std::vector<IconData> pages[] = {page(0), page(1)};
    const auto grid = engine::make<RewardGrid>(BOX, RewardGridOptions{.columns = 8});
    size_t turn = 0;
    for (auto _ : state) grid->setRewards(pages[++turn % 2]);
}
BENCHMARK(IconGridFilled)->Unit(benchmark::kMillisecond);

}  // namespace
