/*
 * Times simulated fights from set-up to the end, and the way of a fight's record into a message
 * and back. Each benchmark builds one `Scene` before its timed loop; it holds the tables, two
 * teams and a stage. The two playing benchmarks then make a new fight with the next seed in each
 * iteration, so that their averages cover many different courses.
 */
#include <benchmark/benchmark.h>

#include "app/combat/RandomTeam.h"
#include "app/combat/record/RecordCheck.h"
#include "app/combat/record/Wire.h"
#include "app/config/Resources.h"
#include "app/config/table/TableFiles.h"
#include "proto/battle.pb.h"

using namespace game;
using namespace game::combat;

namespace {

constexpr int LEVEL = 60;

/// Seven heroes, and the last stage with three full waves, fitted so that they win it slowly.
struct Scene {
    Scene() {
        // `>=` lets a later row win a tie, so the last of the fullest stages remains.
        for (const StageRow& row : tables.all<StageRow>())
            if (row.Monster_List.size() == ROUNDS && monstersOf(row) >= monstersOf(stage))
                stage = row;
        // Nine entries make index 8 valid whatever length the table gave.
        stage.Att_Aid.resize(9);
        stage.Att_Aid[8] = -100;
        // This duel is not played: its preview is what tells the power of the units.
        const auto fight = duel(0);
        for (const Preview& unit : fight->preview())
            if (groupOf(unit.guid) == PLAYERS_GROUP) power += double(unit.power);
    }
    // Zeros are empty places: a wave of {5, 0, 7} counts as two.
    static ptrdiff_t monstersOf(const StageRow& row) {
        ptrdiff_t count = 0;
        for (const auto& wave : row.Monster_List)
            count += std::ssize(wave) - std::ranges::count(wave, 0);
        return count;
    }
    std::unique_ptr<Simulation> duel(uint64_t seed) const {
        return create_role_list_pvp({.tables = tables, .dice = Dice(seed)}, team, rivals);
    }

    // The order matters: members are initialized from top to bottom, and both teams read `tables`
    // and draw from `dice`.
    Tables tables{tableFiles(resourceFolders())};
    Dice dice{1};
    Team team = randomTeam(tables, dice, LEVEL, 7), rivals = randomTeam(tables, dice, LEVEL, 7);
    StageRow stage;
    double power = 0;
};

}  // namespace

/// At 60 steps a second, with its set-up. `times_real` has to be 10,000 or more.
static void ThreeWavesWithSevenHeroes(benchmark::State& state) {
    const Scene scene;
    double seconds = 0, rounds = 0;
    for (uint64_t seed = 0; auto _ : state) {
        const auto fight =
            create_role_list_pve({.tables = scene.tables, .dice = Dice(++seed)}, scene.team,
                                 scene.stage, {.max_power = scene.power});
        fight->set_auto_fight(true);
        playToEnd(*fight, [&] { seconds += fight->get_real_dt(); });
        rounds += fight->round();
    }
    using benchmark::Counter;
    // A rate is the sum divided by the measured time: 90 simulated seconds in 5 ms make 18,000.
    // The other two are means per fight.
    state.counters = {{"times_real", {seconds, Counter::kIsRate}},
                      {"seconds", {seconds, Counter::kAvgIterations}},
                      {"rounds", {rounds, Counter::kAvgIterations}}};
}
BENCHMARK(ThreeWavesWithSevenHeroes)->Unit(benchmark::kMillisecond);

/// What the server does for a ladder fight: seven against seven, recorded and written out.
static void DuelForTheWire(benchmark::State& state) {
    const Scene scene;
    for (uint64_t seed = 0; auto _ : state) {
        const auto fight = scene.duel(++seed);
        playToEnd(*fight);
        benchmark::DoNotOptimize(toMessage(fight->get_rcd()).SerializeAsString());
    }
}
BENCHMARK(DuelForTheWire)->Unit(benchmark::kMillisecond);

/// What the client does with it before the replay starts.
static void DuelReceived(benchmark::State& state) {
    const Scene scene;
    const auto fight = scene.duel(1);
    playToEnd(*fight);
    const pb::BattleRecord message = toMessage(fight->get_rcd());
    for (auto _ : state) benchmark::DoNotOptimize(receiveRecord(scene.tables, message));
    state.counters["bytes"] = double(message.ByteSizeLong());
}
BENCHMARK(DuelReceived)->Unit(benchmark::kMillisecond);
