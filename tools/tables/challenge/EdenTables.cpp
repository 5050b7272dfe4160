// The cats of Eden: their gates, and what a battle with them pays.
#include <algorithm>
#include <cmath>

#include "app/config/challenge/CatRewards.h"
#include "app/config/challenge/Eden.h"
#include "app/config/goods/Item.h"
#include "tools/tables/Rows.h"
#include "tools/tables/battle/StageMonsters.h"
#include "tools/tables/campaign/Stages.h"
#include "tools/tables/goods/Goods.h"

namespace game {

namespace {

constexpr int DIFFICULTIES = 10;
/// The leader's level for each difficulty; some levels later a party fills the whole counter.
constexpr int LEVELS[DIFFICULTIES] = {10, 20, 28, 36, 44, 52, 60, 69, 78, 88};
double partyAtItsBest(int difficulty) { return partyDamage(LEVELS[difficulty - 1] + 9); }

struct Cat {
    CatType type;
    int64_t monster;
    int64_t tip;
    std::vector<int> days;
    int64_t firstStage, laterStages;  // from the seventh on
    int steps;
    int64_t damage;  // of one step at the first difficulty
    double seconds;  // of a party's full damage that a battle with it is worth
    int64_t drop;
};
const std::vector<int> DAILY = {1, 2, 3, 4, 5, 6, 7};
const Cat CATS[] = {
    {CatType::COIN, 40010036, 100006082, DAILY, 50950001, 50950007, 20, 34'000, 50, ITEM_COIN_ID},
    {CatType::EXP, 40010037, 100006081, DAILY, 50930001, 50930019, 20, 34'000, 50, PET_EXP_ID},
    {CatType::RUN,
     40010039,
     100006083,
     {1, 3, 5, 7},
     50920001,
     50920007,
     19,
     17'500,
     25,
     ITEM_DIAMOND_ID},
    {CatType::DIAMOND,
     40010038,
     100006773,
     {1, 5, 7},
     50910001,
     50910007,
     20,
     20'000,
     72,
     ITEM_DIAMOND_ID},
};

int64_t gateOf(const Cat& cat, int difficulty) {
    return 640'000'000 + 10'000 * int64_t(cat.type) + difficulty;
}
int64_t stageOf(const Cat& cat, int difficulty) {
    return difficulty < 7 ? cat.firstStage + difficulty - 1 : cat.laterStages + difficulty - 7;
}

/// The damage of one step of a gate's counter, in round numbers.
int64_t stepOf(const Cat& cat, int difficulty) {
    if (difficulty == 1) return cat.damage;
    if (difficulty == 2 && cat.type == CatType::DIAMOND) return 36'000;
    constexpr int64_t ROUND = 500;
    const double step = partyAtItsBest(difficulty) * cat.seconds / cat.steps;
    return std::max<int64_t>(std::llround(step / ROUND) * ROUND,
                             stepOf(cat, difficulty - 1) + ROUND);
}

const Maker gates("Eden", [](const Tables&) {
    std::vector<EdenRow> rows;
    for (const Cat& cat : CATS)
        for (int d = 1; d <= DIFFICULTIES; ++d)
            rows.push_back({int(rows.size()) + 1, gateOf(cat, d), cat.type, stageOf(cat, d),
                            cat.tip, cat.days});
    return tableOf(rows);
});

/// The steps of all gates of a cat; `pay` fills in what the n-th step of a difficulty is worth.
template <class Row, class Pay>
TableText rewards(CatType type, Pay&& pay) {
    const Cat& cat = CATS[int(type) - 1];
    std::vector<Row> rows;
    for (int difficulty = 1; difficulty <= DIFFICULTIES; ++difficulty)
        for (int step = 1; step <= cat.steps; ++step) {
            Row row;
            row.ID = int(rows.size()) + 1;
            row.Eden_ID = gateOf(cat, difficulty);
            row.Stage_ID = stageOf(cat, difficulty);
            row.Damage = step * stepOf(cat, difficulty);
            pay(row, difficulty, step);
            rows.push_back(row);
        }
    return tableOf(rows);
}

const Maker coins("CatOrunReward", [](const Tables&) {
    return rewards<CatOrunRewardRow>(CatType::COIN, [](auto& row, int difficulty, int step) {
        row.Orun = step * (6'000 + 4'000 * difficulty);
    });
});
const Maker experience("CatExpReward", [](const Tables&) {
    return rewards<CatExpRewardRow>(CatType::EXP, [](auto& row, int difficulty, int step) {
        row.Exp = step * (1'050 + 700 * difficulty) / 100 * 100;
    });
});
const Maker diamonds("CatDiaReward", [](const Tables&) {
    return rewards<CatDiaRewardRow>(CatType::DIAMOND, [](auto& row, int difficulty, int step) {
        row.Diamond = step * (1 + difficulty) / 2;
    });
});
const Maker parcels("CatRunReward", [](const Tables&) {
    return rewards<CatRunRewardRow>(CatType::RUN, [](auto& row, int difficulty, int step) {
        constexpr int64_t TREATS[] = {162010121, 163010122, 164010123, 165010124};
        row.Food = {{ITEM_DIAMOND_ID, 1}};
        if (difficulty > 1 && step % 2 == 0) row.Food = {{TREATS[difficulty / 3], 1}};
    });
});

/// Cats who jump down to help when the runner gets tired: each group waits for its turn.
std::vector<std::vector<MonsterAtSlot>> runnersFriends() {
    constexpr int COPIES = 100;
    return {{{40010036, COPIES + 2}}, {{40010037, COPIES + 3}}, {{40010038, COPIES + 2}}};
}

StageRow gateStage(const Tables& tables, const Cat& cat, int difficulty) {
    constexpr int64_t FIRST_NAME = 100'070'001;
    constexpr int ROAD = 14;
    const int level = LEVELS[difficulty - 1];
    // A party that fills the counter has nearly beaten the cat.
    const double life = 1.1 * double(cat.steps * stepOf(cat, difficulty));
    StageRow stage;
    placeBoss(tables, stage, cat.monster);
    fitMonsters(tables, stage, {double(level), life / partyDamage(level), 0.5, 3 + difficulty / 3});
    stage.Stage_ID = stageOf(cat, difficulty);
    stage.Stage_Name = FIRST_NAME + difficulty - 1;
    stage.Show_Drop = {{cat.drop}, {CRATE}};
    stage.Map = HALL_MAP;
    stage.BGM = "Cats";
    stage.Monster_POType = WaveEntrance::PARTY_WALKS_IN;
    stage.Open_Con.level = level;
    if (cat.type == CatType::RUN) {
        stage.Map = ROAD;
        stage.StageType = StageKind::CAT_RUN;
        stage.Yuanzhu_List = runnersFriends();
    }
    return stage;
}

}  // namespace

std::vector<StageRow> edenStages(const Tables& tables) {
    std::vector<StageRow> stages;
    for (const Cat& cat : CATS)
        for (int difficulty = 1; difficulty <= DIFFICULTIES; ++difficulty)
            stages.push_back(gateStage(tables, cat, difficulty));
    return stages;
}

}  // namespace game
