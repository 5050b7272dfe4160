// Levels that the server lays out: the hunting ground and the cat lab.
#include <algorithm>

#include "Fights.h"
#include "Rows.h"
#include "Stages.h"
#include "app/config/Character.h"
#include "app/config/ItemIds.h"

using namespace game;

namespace {

/// Each level asks for more than the last one did, and for more of that as well.
double huntedPower(int level) {
    const double n = level - 1;
    return 30'762 + 27'944 * n + 9'986 * n * (n - 1) / 2 + 731 * n * (n - 1) * (n - 2) / 6;
}

const Maker hunting("Stage_Leyuan", [](const Tables& tables) {
    constexpr int LEVELS = 20, FIRST_GUEST = 48;
    constexpr int64_t FIRST_NAME = 100'009'337, PAW = 165020404, GOLDEN_PAW = 165020405;
    const auto stages = theRoad(tables);
    std::vector<Stage_LeyuanRow> rows;
    for (int level = 1; level <= LEVELS; ++level) {
        const size_t guest =
            FIRST_GUEST + size_t(level) * (stages.size() - FIRST_GUEST - 1) / LEVELS;
        Stage_LeyuanRow stage;
        copyLastWave(stage, *stages[guest]);
        fitPower(stage, huntedPower(level));
        stage.Stage_ID = 830'010'000 + level;
        stage.Stage_Name = FIRST_NAME + level - 1;
        stage.Hero_Exp = 300;
        stage.Orun = 30'000 + 20'000 * level;
        stage.Show_Drop = {{PAW, 4 + level}, {ITEM_EXP_ID, 200}, {ITEM_COIN_ID, stage.Orun}};
        if (level % 5 == 0) stage.Show_Drop.push_back({GOLDEN_PAW, level / 5});
        stage.Map = WILDS_MAP;
        stage.Monster_POType = WaveEntrance::PARTY_WALKS_IN;
        rows.push_back(stage);
    }
    return tableOf(rows);
});

/// A stage for each pet: three of a kind that are nearly as strong as the player's own party.
const Maker catLab("Stage_Catlab", [](const Tables& tables) {
    constexpr double SHARE = -70;  // percent of the player's best power
    constexpr int64_t GUARDS[] = {40010036, 40010037, 40010038};
    std::vector<Stage_CatlabRow> rows;
    for (const CharacterRow& pet : tables.all<CharacterRow>()) {
        if (!pet.Show) continue;
        const int64_t guard = GUARDS[rows.size() % std::size(GUARDS)];
        Stage_CatlabRow stage;
        placeMonsters(tables, stage, {{guard, guard, guard}});
        fitPower(stage, SHARE);
        stage.Stage_ID = 850'010'001 + int64_t(rows.size());
        stage.Stage_Name = pet.NAME_ID;
        stage.Boss_Image = {pet.ID};
        stage.Show_Drop = {{petFragment(pet.ID), pet.Qualifications < 18 ? 2 : 1}};
        stage.Map = HALL_MAP;
        stage.Monster_POType = WaveEntrance::PARTY_WALKS_IN;
        rows.push_back(stage);
    }
    return tableOf(rows);
});

}  // namespace
