/*
 * Times the helpers that build interface nodes from chained options: a single label, and a long
 * list whose rows are reused. `makeRow` builds a row once, and the list's `fill` later changes
 * just its title.
 */
#include <benchmark/benchmark.h>

#include "app/config/Resources.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/TableNode.h"
#include "engine/scene/Director.h"
#include "engine/ui/Panel.h"

using namespace game;
using namespace engine;

namespace {

NodePtr makeRow() {
    const auto row = ex::layout(op().size(600, 90));
    ex::sprite(op().img("Common/bg/common_bg_row.png").scale9Enabled(true).size(600, 90).to(row));
    // `fill` finds the label by this name, so the two have to agree.
    ex::label(op().name("title").fontSize(22).anchor(LEFT_CENTER).pos(100, 60).to(row),
              "LABEL_TEXT");
    ex::button2(op().str("Take").pos(500, 45).to(row));
    return row;
}

void LabelFromOptions(benchmark::State& state) {
    useResources();
    int64_t number = 0;
    // The number grows, so no iteration repeats an earlier text.
    for (auto _ : state)
        benchmark::DoNotOptimize(ex::label(
            op().str(++number).fontSize(22).anchor(LEFT_CENTER).pos(100, 60), "LABEL_TEXT"));
}
BENCHMARK(LabelFromOptions);

/// One row further in a list of 10,000: a row leaves, is filled anew and comes back.
void RowScrolls(benchmark::State& state) {
    useResources();
    const auto list = ex::table(
        {.count = [] { return 10'000; },
         .size = {0, 90},
         .make = makeRow,
         .fill = [](Panel& row, int i) { ex::set(*row.find<Label>("title"), op().str(i)); }},
        op().size(600, 500));
    int row = 0;
    // Rows 1 to 8,999 and then 0 again, which stays well below the 10,000 there are.
    for (auto _ : state) list->table().focus(++row % 9'000);
    director().reset();
}
BENCHMARK(RowScrolls);

}  // namespace
