// Levels that the server lays out: the hunting ground and the cat lab.
#include <algorithm>
#include <iterator>

#include "app/config/Const.h"
#include "app/config/challenge/Eden.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "tools/tables/Rows.h"
#include "tools/tables/battle/StageMonsters.h"
#include "tools/tables/campaign/Stages.h"

using namespace game;

namespace {

/// The first levels part those who have just arrived from the old hands; after that the ladder
/// rises as steadily as its climbers do.
double huntedPower(int level) {
    constexpr double FIRST[] = {30'762, 58'706, 96'636, 145'283};
    constexpr int STEEP = std::size(FIRST);
    constexpr double PER_LEVEL = 8'000;
    return level <= STEEP ? FIRST[level - 1] : FIRST[STEEP - 1] + PER_LEVEL * (level - STEEP);
}

const Maker hunting("Stage_Leyuan", [](const Tables& tables) {
    constexpr int LEVELS = 50, FIRST_GUEST = 48;
    constexpr int64_t FIRST_NAME = 100'009'337, PAW = 165020404, GOLDEN_PAW = 165020405,
                      MUFFLE = 19010210, HIS_DRAFT = 19040044;
    const auto stages = theRoad(tables);
    std::vector<Stage_LeyuanRow> rows;
    for (int level = 1; level <= LEVELS; ++level) {
        size_t guest = FIRST_GUEST + size_t(level) * (stages.size() - FIRST_GUEST - 1) / LEVELS;
        // Lord Muffle and his draft are far deadlier than their power says.
        const int64_t face = stages[guest]->Boss_Image.character;
        if (face == MUFFLE || face == HIS_DRAFT) --guest;
        Stage_LeyuanRow stage;
        copyLastWave(stage, *stages[guest]);
        fitPower(stage, huntedPower(level));
        stage.Stage_ID = 830'010'000 + level;
        stage.Stage_Name = FIRST_NAME + level - 1;
        stage.Basic_Power = level <= 2 ? 2'500 * level - 1'250 : 8'750 * (level - 2);
        stage.Hero_Exp = 300;
        stage.Orun = 30'000 + 20'000 * level;
        stage.Show_Drop = {
            {PAW, 5 + (level - 1) / 4 * 5}, {ITEM_EXP_ID, 200}, {ITEM_COIN_ID, stage.Orun}};
        if (level % 5 == 0) stage.Show_Drop.push_back({GOLDEN_PAW, level / 5});
        stage.Map = WILDS_MAP;
        stage.Monster_POType = WaveEntrance::PARTY_WALKS_IN;
        rows.push_back(stage);
    }
    chainStages(rows);
    return stageTable(rows, 2);
});

/// A stage for each pet: three of a kind that are a match for the player's own party. The
/// first stages suit whoever has just come to the lab, and stay that easy.
const Maker catLab("Stage_Catlab", [](const Tables& tables) {
    constexpr double SHARE = -120;  // percent of the player's best power
    constexpr size_t EASY = 4;
    constexpr int MAP = 5;
    constexpr int64_t GUARDS[] = {40010036, 40010037, 40010038};
    std::vector<Stage_CatlabRow> rows;
    for (const CharacterRow& pet : tables.all<CharacterRow>()) {
        if (!pet.Show) continue;
        const int64_t guard = GUARDS[rows.size() % std::size(GUARDS)];
        Stage_CatlabRow stage;
        placeMonsters(tables, stage, {{guard, guard, guard}});
        if (rows.size() < EASY)
            fitMonsters(tables, stage, {.level = double(tables.constants().CAT_LAB_OPEN_LEVEL)});
        else
            fitPower(stage, SHARE);
        stage.Stage_ID = 850'010'001 + int64_t(rows.size());
        stage.Stage_Name = pet.NAME_ID;
        stage.Boss_Image = {pet.ID};
        stage.Show_Drop = {{petFragment(pet.ID), pet.Qualifications < 18 ? 2 : 1}};
        stage.Lost_Drop = {{petFragment(pet.ID), 1}};
        stage.Map = MAP;
        stage.Monster_POType = WaveEntrance::PARTY_WALKS_IN;
        rows.push_back(stage);
    }
    return stageTable(rows);
});

/// The lab deals one stage of each pool.
const Maker catLabPools("CatLab", [](const Tables& tables) {
    constexpr size_t POOLS = 8, DEALT = 38, AMONG_THE_FIRST = 62;
    const Table<Stage_CatlabRow>& stages = tables.all<Stage_CatlabRow>();
    const size_t among = std::min(AMONG_THE_FIRST, stages.size()), dealt = std::min(DEALT, among);
    std::vector<CatLabRow> rows;
    for (size_t pool = 0; pool < POOLS; ++pool) {
        rows.push_back({int(pool) + 1});
        for (size_t n = pool; n < dealt; n += POOLS)
            rows.back().Stage_ID.push_back({stages[n * (among - 1) / (dealt - 1)].Stage_ID, 1});
    }
    return tableOf(rows);
});

}  // namespace
