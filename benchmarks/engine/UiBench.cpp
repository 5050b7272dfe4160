/*
 * Times the parts of the user interface that work on many nodes: a table that scrolls, and a
 * screen that is made in three ways. The table gets its cells through callbacks and hands used
 * ones back by `dequeue`. The screen is parsed and built, built again from a parsed file, or
 * cloned from a finished tree, so the differences show what each stage costs.
 */
#include <benchmark/benchmark.h>

#include "engine/layout/LayoutFile.h"
#include "engine/layout/LayoutRules.h"
#include "engine/scene/Director.h"
#include "engine/ui/TableView.h"

using namespace engine;

namespace {

// A panel with five plain nodes, made when the table has no used cell to give back.
NodePtr row() {
    const auto row = make<Panel>(Size{300, 50});
    for (int i = 0; i < 5; ++i) row->add(make<Node>());
    return row;
}

/// A table of the given length moves by two rows a frame: the time must not depend on the length.
void TableScrolls(benchmark::State& state) {
    director().reset();
    const auto table = make<TableView>(Direction::Vertical, Size{300, 500});
    director().replaceScene(table);
    const int rows = int(state.range(0));
    table->setSource({.count = [=] { return rows; },
                      .size =
                          [](int) {
                              return Size{300, 50};
                          },
                      .cell =
                          [&](int) {
                              // `table` is captured by reference: a copy of the pointer, stored
                              // within the table itself, would keep the table alive for good.
                              const NodePtr cell = table->dequeue();
                              return cell ? cell : row();
                          }});
    double y = table->leastOffset().y, way = 100;
    for (auto _ : state) {
        // Turns round before a step would leave the range from `leastOffset().y` to 0. At y = 0 a
        // `way` of 100 becomes -100, and the table moves back.
        if (y + way > 0 || y + way < table->leastOffset().y) way = -way;
        table->scrollTo({0, y += way});
    }
    director().reset();
}
BENCHMARK(TableScrolls)->Arg(100)->Arg(10'000);

/// 200 nodes, as a screen has them: panels with texts, buttons and boxes in rows.
constexpr const char* SCREEN = R"({"styles": {"label": {"fontSize": 18, "textColor": "#FFE0A0"}},
  "children": [{"name": "row_#", "type": "panel", "size": [900, 60], "repeat": 33, "step": [0, 10],
    "place": "row", "gap": 8, "children": [
      {"name": "name", "text": "Name of #", "style": "label"}, {"name": "level", "text": "Lv. #", "style": "label"},
      {"name": "slot", "type": "color", "fill": "#405060", "size": [50, 50]},
      {"name": "buy", "type": "button", "text": "Buy", "size": [90, 40]},
      {"name": "mark", "size": [20, 20], "visible": false}]}]})";

/// As `layouts::load` does it, from a file that is already in memory.
NodePtr build(const LayoutFile& file) {
    const NodePtr screen = file.build();
    // Needs the finished tree, so it follows `build`.
    layOut(*screen, {1136, 640});
    return screen;
}

void ScreenLoads(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(build(*LayoutFile::parse(SCREEN, "screen")));
}
BENCHMARK(ScreenLoads);

// Parsing happens once, before the loop; what `ScreenLoads` takes beyond this is the price of
// reading the text.
void ScreenLoadsAgain(benchmark::State& state) {
    const auto file = LayoutFile::parse(SCREEN, "screen");
    for (auto _ : state) benchmark::DoNotOptimize(build(*file));
}
BENCHMARK(ScreenLoadsAgain);

void ScreenIsCloned(benchmark::State& state) {
    const NodePtr screen = build(*LayoutFile::parse(SCREEN, "screen"));
    for (auto _ : state) benchmark::DoNotOptimize(screen->clone());
}
BENCHMARK(ScreenIsCloned);

}  // namespace
