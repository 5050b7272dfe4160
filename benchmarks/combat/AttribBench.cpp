#include <benchmark/benchmark.h>

#include "app/combat/Veteran.h"
#include "app/combat/attributes/RoleAttrib.h"
#include "app/config/Resources.h"
#include "app/config/table/TableFiles.h"

using namespace game;

/// Screens ask for it at every redraw, lists for every pet: it has to take less than 10 µs.
static void PowerOfAFullyEquippedHero(benchmark::State& state) {
    const Tables tables(tableFiles(resourceFolders()));
    const Veteran hero(tables, *tables.all<CharacterRow>().first(
                                   [](const CharacterRow& row) { return row.Destiny != 0; }));
    combat::calc_role_attrib(tables, hero.role, hero.account);  // reads the tables
    for (auto _ : state)
        benchmark::DoNotOptimize(combat::calc_role_attrib(tables, hero.role, hero.account).power);
}
BENCHMARK(PowerOfAFullyEquippedHero)->Unit(benchmark::kMicrosecond);
