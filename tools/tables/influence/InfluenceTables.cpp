// The influence war of the factions: its mines, and how the factions grow.
#include "app/config/influence/Influence_Openbox.h"
#include "app/config/influence/Influence_Upgrade.h"
#include "tools/tables/Rows.h"
#include "tools/tables/battle/StageMonsters.h"
#include "tools/tables/campaign/Stages.h"

using namespace game;

namespace {

constexpr int TRACK = 30, FIELD_MINES = 10, WORLD_MINES = 3;
// The track uses 30 names in a row from the first number, the mines 13 from the second; the ranges
// must not meet.
constexpr int64_t FIRST_TRACK_NAME = 100'070'201, FIRST_MINE_NAME = 100'070'241;

/// Somebody from the second half of the campaign guards the n-th of some places.
Stage_InfluenceRow guarded(const Tables& tables, int64_t id, int number, int places, double power) {
    const auto road = theRoad(tables);
    const size_t half = road.size() / 2;
    // Spreads the guards evenly over the second half. With 100 stages, number 30 of 30 takes index
    // 50 + 30 * 49 / 30 = 99, the last one. The index stays in range as long as the road isn't
    // empty and number is at most places.
    const size_t guard = half + size_t(number) * (road.size() - half - 1) / size_t(places);
    Stage_InfluenceRow stage;
    // The copy comes first: the power is then fitted to the copied wave, and the fields set below
    // replace what the copy brought along.
    copyLastWave(stage, *road[guard]);
    fitPower(stage, power);
    stage.Stage_ID = id;
    stage.Basic_Power = int64_t(power);
    stage.Map = WILDS_MAP;
    stage.Monster_POType = WaveEntrance::PARTY_WALKS_IN;
    return stage;
}

const Maker mineStageTable("Stage_Influence", [](const Tables& tables) {
    constexpr int OWN_TRACK = 1, LOOKS = 5;
    std::vector<Stage_InfluenceRow> rows;
    for (int n = 1; n <= TRACK; ++n) {
        Stage_InfluenceRow stage = guarded(tables, 870'010'000 + n, n, TRACK, 20'000 * n - 10'000);
        stage.Stage_Name = FIRST_TRACK_NAME + n - 1;
        stage.Type = OWN_TRACK;
        // Rises by one every sixth stage, from 1 to 6. The icon below changes after every six
        // stages: 1 for stages 1 to 6, 5 for 25 to 30.
        stage.Production = 1 + n / 6;
        stage.Stage_Icon = 1 + (n - 1) * LOOKS / TRACK;
        stage.Stamina = 10;
        stage.Hero_Exp = 300;
        stage.Orun = 5'000 + 1'000 * n;
        rows.push_back(stage);
    }
    // Has to run while rows holds the track alone; with the mines already added, they would be
    // handed to the chaining as well.
    chainStages(rows);
    const auto addMine = [&](int64_t id, int n, int mines, int name, int power, int production) {
        Stage_InfluenceRow stage = guarded(tables, id, n, mines, power);
        stage.Stage_Name = FIRST_MINE_NAME + name;
        stage.Production = production;
        stage.Stage_Icon = LOOKS;
        rows.push_back(stage);
    };
    // The names of the world mines stand after the first three of the field.
    for (int n = 0; n < FIELD_MINES; ++n)
        addMine(870'020'001 + n, n, FIELD_MINES, n < 3 ? n : n + WORLD_MINES, 90'000 + 25'000 * n,
                30 + 3 * n);
    // World mines take names 3 to 5, between field mines 0 to 2 and 6 to 12. Their power starts at
    // 350'000, above the 315'000 of the strongest field mine.
    for (int n = 0; n < WORLD_MINES; ++n)
        addMine(870'030'001 + n, n, WORLD_MINES, 3 + n, 350'000 + 50'000 * n, 75 + 10 * n);
    return tableOf(rows);
});

const Maker serverStages("Influence_Stage", [](const Tables& tables) {
    std::vector<Influence_StageRow> rows;
    // Read through `tables`, not from the maker above, so a file given for Stage_Influence shapes
    // this table too.
    for (const Stage_InfluenceRow& stage : tables.all<Stage_InfluenceRow>())
        rows.push_back({stage});
    return tableOf(rows);
});

const Maker levels("Influence_Upgrade", [](const Tables&) {
    constexpr int LEVELS = 31;  // the last one is never reached
    std::vector<Influence_UpgradeRow> rows;
    for (int level = 1; level <= LEVELS; ++level) {
        const int limit = 5'000 + 250 * (level - 1);
        // Level 1 gives 500, the limit 5'000 and the steps 100, 500 and 5'000. The min keeps the
        // middle step from passing the limit.
        rows.push_back({level,
                        250 * (level + 1),
                        limit,
                        {50 * (level + 1), std::min(250 * (level + 1), limit), limit},
                        2,
                        50,
                        4,
                        level});
    }
    return tableOf(rows);
});

const Maker mineBoxTable("Influence_Openbox", [](const Tables&) {
    // The last box that a price holds for, and the price. The first numbers must ascend: a pair
    // that doesn't go beyond the rows already made adds none.
    constexpr std::pair<int, int> PRICES[] = {{1, 10}, {2, 15},   {3, 20},   {4, 30},
                                              {9, 50}, {14, 100}, {20, 150}, {30, 200}};
    std::vector<Influence_OpenboxRow> rows;
    for (const auto& [last, price] : PRICES)
        while (int(rows.size()) < last) rows.push_back({int(rows.size()) + 1, price});
    return tableOf(rows);
});

}  // namespace
