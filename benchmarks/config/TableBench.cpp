#include <benchmark/benchmark.h>

#include <filesystem>
#include <unordered_map>

#include "app/config/goods/Item.h"
#include "app/config/table/TableFiles.h"

using namespace game;

namespace {

/// The tables of the world, those made by the build included.
Tables::Source world() {
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    return tableFiles({"res", program.parent_path() / "res"});
}

/// As many items as wanted, told apart by their ids.
std::string manyItems(int copies) {
    const std::string file = world()("Item");
    const size_t start = file.find('\n') + 1;
    std::string text = file.substr(0, start);
    for (int copy = 0; copy < copies; ++copy)
        for (size_t at = start; at < file.size();) {
            const size_t end = file.find('\n', at) + 1;
            text += std::to_string(copy + 1) + file.substr(at, end - at);
            at = end;
        }
    return text;
}

}  // namespace

/// The whole world, from the files: under 100 ms.
static void AllTablesLoad(benchmark::State& state) {
    size_t rows = 0;
    for (auto _ : state) {
        rows = 0;
        const Tables tables(world());
        for (const TableType* type : TableType::all()) rows += tables.all(*type).size();
    }
    state.counters["tables"] = double(TableType::all().size());
    state.counters["rows"] = double(rows);
}
BENCHMARK(AllTablesLoad)->Unit(benchmark::kMillisecond);

/// Real data is some fifty times larger: the time may only grow with the rows.
static void ATableLoads(benchmark::State& state) {
    const std::string text = manyItems(int(state.range(0)));
    for (auto _ : state) benchmark::DoNotOptimize(tableType<ItemRow>().read(text));
    state.SetComplexityN(state.range(0));
}
BENCHMARK(ATableLoads)->Arg(1)->Arg(10)->Arg(50)->Unit(benchmark::kMillisecond)->Complexity();

/// A row by its id, and what a bare hash map takes for the same.
static void ARowIsFound(benchmark::State& state) {
    const Tables tables(world());
    const std::span<const ItemRow> rows = tables.all<ItemRow>().rows();
    size_t next = 0;
    for (auto _ : state) {
        benchmark::DoNotOptimize(tables.find<ItemRow>(rows[next].ID));
        next = (next + 7) % rows.size();
    }
}
BENCHMARK(ARowIsFound);

static void ABareHashMapFinds(benchmark::State& state) {
    const Tables tables(world());
    const std::span<const ItemRow> rows = tables.all<ItemRow>().rows();
    std::unordered_map<int64_t, const ItemRow*> map;
    for (const ItemRow& row : rows) map.emplace(row.ID, &row);
    size_t next = 0;
    for (auto _ : state) {
        benchmark::DoNotOptimize(map.find(rows[next].ID)->second);
        next = (next + 7) % rows.size();
    }
}
BENCHMARK(ABareHashMapFinds);
