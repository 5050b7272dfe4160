// Bosses that are fought for the damage dealt: the devil trials, the world boss, the battles in
// groups and two guests who come with events.
#include <algorithm>
#include <cmath>

#include "app/config/battle/Monster.h"
#include "app/config/challenge/Boss_Paiming.h"
#include "app/config/challenge/PVE_Damage_Reward.h"
#include "app/config/challenge/Team_War.h"
#include "app/config/challenge/WorldBoss_Damage_Reward.h"
#include "app/config/heroes/Character.h"
#include "tools/tables/Rows.h"
#include "tools/tables/battle/StageMonsters.h"
#include "tools/tables/campaign/Stages.h"
#include "tools/tables/goods/Goods.h"
#include "tools/tables/heroes/Growth.h"

namespace game {

namespace {

/// The seven devils of the week, from Monday on. They are bosses of the campaign without the armour
/// and the flat damage of their chapters, which a stage can't scale.
constexpr int64_t FIRST_BOSS = 40020091;
// WICK_EATER lies six after FIRST_BOSS, so the last devil of the week is also the world boss.
constexpr int64_t WICK_EATER = 40020097, PUMO = 40020008, WEDDING_GUEST = 40020009;
constexpr double BATTLE_SECONDS = 60;

// The boss is placed first, because fitMonsters scales what already stands in the stage. It must
// have a row in the monster table, as the result of find is dereferenced at once. Callers may
// replace the name afterwards.
StageRow bossStage(const Tables& tables, int64_t id, int64_t boss, const Strength& strength) {
    StageRow stage;
    placeBoss(tables, stage, boss);
    fitMonsters(tables, stage, strength);
    const MonsterRow& monster = *tables.find<MonsterRow>(boss);
    stage.Stage_ID = id;
    stage.Stage_Name = monster.NAME_ID;
    stage.Map = HALL_MAP;
    stage.BGM = "Boss";
    stage.Monster_POType = WaveEntrance::PARTY_WALKS_IN;
    return stage;
}

/// Some screens introduce their bosses at greater length than by a name.
TextId description(const Tables& tables, const StageRow& stage) {
    // Needs a stage whose boss is already placed, since the text is looked up by the character in
    // Boss_Image.
    return tables.find<CharacterRow>(stage.Boss_Image.character)->CN_DES;
}

// Gives the nearest multiple of the step, with halves going away from zero: 2'500 in steps of
// 1'000 becomes 3'000.
double roundTo(double step, double value) { return std::round(value / step) * step; }

// The devil trials: one boss for each weekday, at thirteen difficulties.

constexpr int TRIAL_LEVELS[] = {16, 20, 25, 30, 36, 42, 48, 55, 62, 70, 78, 86, 92};
constexpr int TRIALS = std::size(TRIAL_LEVELS);

std::vector<StageRow> trialStages(const Tables& tables) {
    constexpr int64_t FIRST_STAGE = 50'970'001;
    std::vector<StageRow> stages;
    for (int trial = 0; trial < TRIALS; ++trial)
        for (int day = 0; day < 7; ++day) {
            const int64_t boss = FIRST_BOSS + day;
            // IDs count difficulties in tens and weekdays in ones: the first trial has 50970001 to
            // 50970007, the second starts at 50970011, the last ends at 50970127. The stars rise
            // by one every three trials, from 3 to 7.
            StageRow stage = bossStage(tables, FIRST_STAGE + 10 * trial + day, boss,
                                       {.level = double(TRIAL_LEVELS[trial]),
                                        .seconds = 1.8 * BATTLE_SECONDS,
                                        .danger = 0.9,
                                        .star = 3 + trial / 3});
            stage.Stage_Name = description(tables, stage);
            stage.Open_Con.level = TRIAL_LEVELS[trial];
            stages.push_back(stage);
        }
    return stages;
}

// Builds 21 rungs for each trial, with row IDs that run on from one trial to the next. Growth is 1
// for the first trial, which therefore shows RUNGS unchanged. Later trials follow the party's
// damage less 3.5 percent for each step, so the last keeps 58 percent of the full increase.
const Maker ladders("PVE_Damage_Reward", [](const Tables&) {
    constexpr int RUNGS[] = {0,       5'000,   10'000,  15'000,  25'000,  35'000,  85'000,
                             105'000, 115'000, 130'000, 150'000, 170'000, 190'000, 210'000,
                             235'000, 260'000, 285'000, 310'000, 340'000, 370'000, 400'000};
    constexpr ItemCount LOW_RUNGS[] = {{},
                                       {ITEM_COIN_ID, 30'000},
                                       {WHETSTONE, 1},
                                       {PET_EXP_ID, 2'000},
                                       {CRATE, 4},
                                       {THREAD, 2},
                                       {CRATE, 4},
                                       {ITEM_TALENT_ID, 1},
                                       {WHETSTONE, 2}};
    std::vector<PVE_Damage_RewardRow> rows;
    for (int trial = 0; trial < TRIALS; ++trial) {
        const int level = TRIAL_LEVELS[trial];
        // The later a ladder opens, the fewer levels are left to grow into it.
        const double growth =
            partyDamage(level) / partyDamage(TRIAL_LEVELS[0]) * (1 - 0.035 * trial);
        for (int rung = 0; rung < int(std::size(RUNGS)); ++rung) {
            PVE_Damage_RewardRow row{int(rows.size()) + 1, trial + 1};
            row.DAMAGE = int64_t(roundTo(1'000, RUNGS[rung] * growth));
            ItemCount reward;
            // Low rungs gain a quarter of their count with each trial. Multiplying before dividing
            // keeps the quarters: 30'000 coins become 37'500 in the second trial, while a single
            // whetstone stays 1 until the fifth makes it 2. Above them, rungs 10 and 20 give
            // crates; the others give 2 items from rung 9 on and 3 from rung 16 on, with the kind
            // changing by rung % 4.
            if (rung < int(std::size(LOW_RUNGS)))
                reward = {LOW_RUNGS[rung].id, LOW_RUNGS[rung].count * (4 + trial) / 4};
            else if (rung % 10 == 0)
                reward = {CRATE, 4 + trial / 2};
            else
                reward = {wickFor(level) + rung % 4, 1 + rung / 8};
            row.Stage1 = row.Stage2 = row.Stage3 = row.Stage4 = row.Stage5 = row.Stage6 =
                row.Stage7 = reward;
            rows.push_back(row);
        }
    }
    return tableOf(rows);
});

// The world boss comes back stronger each time that everybody together has beaten it.

constexpr int WORLD_BOSSES = 23;
constexpr int64_t WORLD_BOSS = 50'940'000;
// Numbers start at 1: the first boss has level 18, the second 21.5 and the last 95.
double worldBossLevel(int number) { return 18 + 3.5 * (number - 1); }
// Relative to the first boss, for which it is 1, so the bounds in the chests below are written as
// they apply to that one.
double worldBossGrowth(int number) {
    return partyDamage(worldBossLevel(number)) / partyDamage(worldBossLevel(1));
}

std::vector<StageRow> worldBossStages(const Tables& tables) {
    constexpr double EVERYBODY = 7.5;  // battles that it stands up to
    std::vector<StageRow> stages;
    for (int number = 1; number <= WORLD_BOSSES; ++number)
        stages.push_back(bossStage(tables, WORLD_BOSS + number, WICK_EATER,
                                   {.level = worldBossLevel(number),
                                    .seconds = EVERYBODY * BATTLE_SECONDS,
                                    .danger = 4,
                                    .star = 7}));
    // Replaces the plain name that bossStage has set.
    for (StageRow& stage : stages) stage.Stage_Name = description(tables, stage);
    return stages;
}

// Five bounds make six brackets, so COINS needs one entry more than LAST_OF_BRACKET. Each bracket
// starts one above the end of the previous one, which leaves neither gaps nor overlaps. The first
// boss gets 1 to 100'000, then 100'001 to 150'000, and at last 1'500'001 to -1, the open end.
const Maker chests("WorldBoss_Damage_Reward", [](const Tables&) {
    constexpr int LAST_OF_BRACKET[] = {100'000, 150'000, 200'000, 700'000, 1'500'000};
    constexpr int COINS[] = {20'000, 30'000, 40'000, 60'000, 80'000, 100'000};
    constexpr int64_t PIPS_SPARK = 160080011;
    std::vector<WorldBoss_Damage_RewardRow> rows;
    for (int number = 1; number <= WORLD_BOSSES; ++number) {
        int64_t from = 1;
        for (int bracket = 0; bracket <= int(std::size(LAST_OF_BRACKET)); ++bracket) {
            const bool open = bracket == int(std::size(LAST_OF_BRACKET));
            const int64_t to =
                open ? -1
                     : int64_t(roundTo(10'000, LAST_OF_BRACKET[bracket] * worldBossGrowth(number)));
            // Coins grow by a tenth of their base with each boss: the lowest bracket pays 20'000
            // at the first and 64'000 at the last. From the third bracket on a spark is added, two
            // in the open one, and one more from boss 8 and again from boss 16.
            std::vector<ItemCount> reward = {{ITEM_COIN_ID, COINS[bracket] * (9 + number) / 10}};
            if (bracket >= 2) reward.push_back({PIPS_SPARK, (open ? 2 : 1) + number / 8});
            rows.push_back({int(rows.size()) + 1, WORLD_BOSS + number, {from, to}, reward});
            from = to + 1;
        }
    }
    return tableOf(rows);
});

const Maker ranks("Boss_Paiming", [](const Tables&) {
    struct Bracket {
        Range ranks;
        int share;  // in percent of what the first wins
    };
    std::vector<Bracket> brackets;
    // Each of the first ten ranks is a bracket of its own, falling by 6 from 100 percent to 46.
    // The wider brackets after them carry on downwards, and -1 leaves the last one open.
    for (int rank = 1; rank <= 10; ++rank) brackets.push_back({{rank}, 106 - 6 * rank});
    brackets.insert(brackets.end(),
                    {{{11, 50}, 35}, {{51, 100}, 28}, {{101, 500}, 20}, {{501, -1}, 12}});
    std::vector<Boss_PaimingRow> rows;
    for (int number = 1; number <= WORLD_BOSSES; ++number)
        for (const Bracket& bracket : brackets) {
            // Rounds down, but never to nothing. Coins and pet experience are shared out in
            // thousands and multiplied afterwards, which keeps them round: 12 percent of the first
            // boss's 120 thousand coins is 14 thousand, not 14'400.
            const auto share = [&](int whole) { return std::max(1, whole * bracket.share / 100); };
            rows.push_back({int(rows.size()) + 1,
                            WORLD_BOSS + number,
                            bracket.ranks,
                            {{ITEM_DIAMOND_ID, share(150 + 10 * number)},
                             {THREAD_OF_FATE, share(20 + number)},
                             {ITEM_COIN_ID, share(100 + 20 * number) * 1'000},
                             {PET_EXP_ID, share(20 + 5 * number) * 1'000}}});
        }
    return tableOf(rows);
});

/// Three leaders, who deal as much as one party, against a boss and its escort.
std::vector<StageRow> groupStages(const Tables& tables) {
    const Waves ENEMIES[] = {
        {{40010002, 40010007, 40010003, 40020001}}, {{40010005, 40010010, 40020002}},
        {{40010044, 40010044, 40010043, 40020004}}, {{40010025, 40010028, 40010027, 40020005}},
        {{40010032, 40010035, 40010033, 40020006}}, {{40010028, 40010028, 40010041, 40020007}},
        {{40010032, 40010032, 40010034, 40020010}}, {{40010028, 40010033, 40010034, 40020010}}};
    constexpr int64_t MEDAL = 164020001;
    std::vector<StageRow> stages;
    for (const Team_WarRow& battle : tables.all<Team_WarRow>()) {
        StageRow stage;
        // The battle's ID picks its enemies, so the IDs in Team_War must run from 1 to 8; a ninth
        // battle needs a ninth entry in ENEMIES first.
        placeMonsters(tables, stage, ENEMIES[battle.ID - 1]);
        // The stars rise by one with every second battle, from 3 for the first to 7 for the
        // eighth.
        fitMonsters(tables, stage,
                    {double(battle.Level), 45, 0.8, 3 + battle.ID / 2, partyArms(battle.Level)});
        stage.Stage_ID = battle.Stage_ID;
        stage.Stage_Name = tables.find<CharacterRow>(stage.Boss_Image.character)->NAME_ID;
        // Because something is shown here, stageTable gives each of these stages a lottery.
        stage.Show_Drop = {{MEDAL}, {GREEN_ORE}, {BLUE_ORE}};
        stage.Map = HALL_MAP;
        stage.BGM = "Boss";
        stage.Monster_POType = WaveEntrance::BOTH_WALK_IN;
        stages.push_back(stage);
    }
    return stages;
}

}  // namespace

std::vector<StageRow> bossStages(const Tables& tables) {
    // Eden's diamond cat uses 50910001 to 50910010 in the same table, so these two must stay clear
    // of that range.
    constexpr int64_t MASCOT = 50'910'017, WEDDING = 50'910'018;
    // Neither is there to be beaten.
    std::vector<StageRow> stages = {
        bossStage(tables, MASCOT, PUMO, {50, 30 * BATTLE_SECONDS, 0.5, 5}),
        bossStage(tables, WEDDING, WEDDING_GUEST, {100, 30 * BATTLE_SECONDS, 3, 7})};
    // Has to happen before the other parts are appended, while the wedding guest is still the last
    // in the list. The mascot keeps its plain name.
    stages.back().Stage_Name = description(tables, stages.back());
    for (const auto& part : {trialStages(tables), worldBossStages(tables), groupStages(tables)})
        stages.insert(stages.end(), part.begin(), part.end());
    return stages;
}

}  // namespace game
