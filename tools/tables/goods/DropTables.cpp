// Drop, Lottery_Pool and Lottery, from what stages, summons and chests promise.
#include <algorithm>
#include <map>

#include "app/config/Const.h"
#include "app/config/activity/ActivityExchange.h"
#include "app/config/arena/Sprobot.h"
#include "app/config/campaign/Stage.h"
#include "app/config/challenge/Team_War.h"
#include "app/config/goods/DropRules.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/Lottery.h"
#include "app/config/goods/ModeShop.h"
#include "app/config/goods/Summon.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Character.h"
#include "tools/tables/Rows.h"
#include "tools/tables/goods/Goods.h"

using namespace game;

namespace {

using Entries = std::vector<Weighted>;

constexpr int SURE = 100;
constexpr int64_t SCROLL_CHEST = 164010402, DUST = 167010403, KNOT = 164010046;

struct Chance {
    ItemCount goods;
    int percent = SURE;
};

/// The three tables while they are written. Equal boxes, and the pools that hold only one box, are
/// shared.
class Lotteries {
public:
    explicit Lotteries(const Tables& tables) : tables(tables) {}

    int64_t box(const ItemCount& goods) {
        const auto [known, isNew] = boxIds_.try_emplace({goods.id, goods.count}, nextBox_);
        if (isNew)
            boxes.push_back({nextBox_++, goods.id, goods.count > 1 ? goods.count : 0, {SURE}});
        return known->second;
    }
    int64_t pool(int64_t id, const Entries& entries) {
        pools.push_back({id, 0, entries});
        return id;
    }
    int64_t pool(const Entries& entries) { return pool(nextPool_++, entries); }
    void add(int64_t id, LotteryRow::Kind kind, const std::vector<int64_t>& list) {
        lotteries.try_emplace(
            id, LotteryRow{.POOL_ID = id, .LOTTERY_TYPE = kind, .LOTTERY_LIST = list});
    }

    /// Each thing by its own chance.
    void eachOf(int64_t id, const std::vector<Chance>& chances) {
        std::vector<int64_t> list;
        for (const Chance& chance : chances)
            list.insert(list.end(), {poolOf(box(chance.goods)), 1, chance.percent});
        add(id, LotteryRow::EACH_OF, list);
    }
    /// One of the things, all equally likely.
    void oneOf(int64_t id, const Goods& goods) {
        if (lotteries.contains(id)) return;
        Entries entries;
        for (const ItemCount& thing : goods) entries.push_back({box(thing), 1});
        add(id, LotteryRow::ONE_OF, {pool(entries), 1, SURE});
    }

    const Tables& tables;
    std::vector<DropRow> boxes;
    std::vector<Lottery_PoolRow> pools;
    std::map<int64_t, LotteryRow> lotteries;

private:
    int64_t poolOf(int64_t box) {
        int64_t& id = poolIds_[box];
        return id ? id : id = pool({{box, 1}});
    }

    int64_t nextBox_ = 2'100'101, nextPool_ = 2'210'001;
    std::map<std::pair<int64_t, int64_t>, int64_t> boxIds_;
    std::map<int64_t, int64_t> poolIds_;
};

// Stages

/// What a stage shows with a count is certain; the rest is the rarer the more it is worth.
int chanceOf(const Tables& tables, const StageRow& stage, const ItemCount& shown) {
    const bool firstTime =
        stage.Belong_Fortress && stage.Stage_ID < 60'000'000 && stage.Stage_ID / 1000 % 10 == 1;
    const ItemRow* item = tables.find<ItemRow>(shown.id);
    // Modes pay their own currencies by damage or by rank, and coins are the stage's Orun.
    if (item && item->KIND == ItemKind::COUNTER && (!shown.count || shown.id == ITEM_COIN_ID))
        return 0;
    if (shown.count > 0 || firstTime) return SURE;
    if (!item) return 25;
    return item->C_ID ? 35 : 70;
}

template <class Row>
void addStages(Lotteries& all) {
    for (const Row& stage : all.tables.all<Row>()) {
        std::vector<std::vector<Chance>> byLottery(stage.Drop.size());
        size_t dealt = 0;
        for (const ItemCount& shown : stage.Show_Drop)
            if (const int percent = chanceOf(all.tables, stage, shown))
                byLottery.at(std::min(dealt++, byLottery.size() - 1))
                    .push_back({{shown.id, std::max<int64_t>(shown.count, 1)}, percent});
        for (size_t i = 0; i < byLottery.size(); ++i) all.eachOf(stage.Drop[i], byLottery[i]);
    }
}

// Summons

/// One pet's fragments, or two of them: the small prizes of the summon for diamonds.
Entries addFragmentBoxes(Lotteries& all) {
    std::vector<int64_t> pets;
    for (int64_t pet = 10050001; pet <= 10050016; ++pet) pets.push_back(pet);
    pets.insert(pets.end(), {10040017, 10040018, 10040019});
    Entries entries;
    for (const int64_t pet : pets) {
        const int64_t id = 2'100'001 + int64_t(entries.size());
        all.boxes.push_back(
            {id, petFragment(pet), 0, entries.empty() ? std::vector{SURE} : std::vector{70, 30}});
        entries.push_back({id, 1});
    }
    return entries;
}

/// What a kind of summon lists, by class: each class has its share of the draws, whatever its size.
class SummonClasses {
public:
    SummonClasses(Lotteries& all, const SummonRow& row) : all_(all) {
        addPets(row.SS_Pool, 1);
        addPets(row.S_Pool, 1);
        addPets(row.APlus_Pool, 3);
        addPets(row.A_Pool, 10);
        addPets(row.B_Pool, 4);
        addPets(row.C_Pool, 12);
        for (const auto& [grade, share] :
             {std::pair{7, 1}, {6, 5}, {5, 15}, {4, 15}, {3, 20}, {2, 20}})
            addGear(row, grade, share);
        for (const int64_t id : row.Item_Pool) {
            const ItemRow& item = *all.tables.find<ItemRow>(id);
            const bool plain = item.GRADE <= 3 && item.KIND != ItemKind::PET_FRAGMENT;
            items_.push_back({all.box({id, plain ? 3 : 1}), plain ? 3 : item.GRADE < 6 ? 2 : 1});
        }
    }

    /// The prizes that ten draws are sure of. A legend is never sure.
    Entries best() const { return hasLegend_ || prizes_.empty() ? any() : prizes_; }
    Entries any() const {
        Entries entries = prizes_;
        const int weights = weightOf(items_);
        for (const Weighted& item : items_)
            entries.push_back(
                {item.id, std::max(1, (SURE - shares_) * FINE * item.weight / weights)});
        return entries;
    }

private:
    static constexpr int FINE = 100;  // weight of one percent

    static int weightOf(const Entries& entries) {
        int sum = 0;
        for (const Weighted& entry : entries) sum += entry.weight;
        return sum;
    }
    void addClass(const std::vector<int64_t>& ids, int share) {
        if (!ids.empty()) shares_ += share;
        for (const int64_t id : ids)
            prizes_.push_back({id, std::max(1, share * FINE / int(ids.size()))});
    }
    void addPets(std::vector<int64_t> pets, int share) {
        constexpr int LEGEND = 20;
        std::erase_if(pets, [&](int64_t id) { return !all_.tables.find<CharacterRow>(id); });
        for (const int64_t pet : pets)
            hasLegend_ |= all_.tables.find<CharacterRow>(pet)->Qualifications >= LEGEND;
        addClass(pets, share);
    }
    void addGear(const SummonRow& row, int grade, int share) {
        std::vector<int64_t> boxes;
        for (const int64_t id : row.Equip_Pool)
            if (all_.tables.find<EquipRow>(id)->Quality == grade)
                boxes.push_back(all_.box({id, 1}));
        for (const int64_t id : row.Card_Pool) {
            if (all_.tables.find<CardRow>(id)->Grade != grade) continue;
            boxes.push_back(all_.box({id, 1}));
            const ItemRow* piece = all_.tables.all<ItemRow>().having<&ItemRow::C_ID>(id).front();
            items_.push_back({all_.box({piece->ID, 5}), 8 - grade});
        }
        addClass(boxes, share);
    }

    Lotteries& all_;
    Entries prizes_, items_;
    int shares_ = 0;  // percent of the draws that are prizes
    bool hasLegend_ = false;
};

void addSummon(Lotteries& all, int64_t single, int64_t ten, int64_t any, int64_t best) {
    all.add(single, LotteryRow::ONE_OF, {any, 1, SURE});
    all.add(ten, LotteryRow::EACH_OF, {any, 9, SURE, best, 1, SURE});
}

Entries evenly(const std::vector<int64_t>& ids) {
    Entries entries;
    for (const int64_t id : ids) entries.push_back({id, 1});
    return entries;
}

/// The newest row of a kind.
const SummonRow& summonOf(const Tables& tables, int kind) {
    const auto rows = tables.all<SummonRow>().having<&SummonRow::Type>(kind);
    if (rows.empty()) throw std::runtime_error("Summon: no row of Type " + std::to_string(kind));
    return *rows.back();
}

void addSummons(Lotteries& all) {
    enum Kind { COINS = 1, DIAMONDS, SPECIAL, RANKING = 6 };
    constexpr int64_t FEATURED = 2200001, FOR_DIAMONDS = 2200010, SURE_PET = 2200144,
                      LIMITED = 2200564;
    const SummonRow &cheap = summonOf(all.tables, COINS), &fine = summonOf(all.tables, DIAMONDS);

    const SummonClasses forDiamonds(all, fine);
    all.pool(FEATURED, evenly(fine.APlus_Pool));
    all.pool(FOR_DIAMONDS, forDiamonds.any());
    all.pool(SURE_PET, forDiamonds.best());
    all.pool(LIMITED, evenly(summonOf(all.tables, RANKING).S_Pool));
    all.add(2300001, LotteryRow::ONE_OF, {FEATURED, 1, SURE});
    addSummon(all, summonLottery(DIAMONDS), summonLottery(DIAMONDS, true), FOR_DIAMONDS, SURE_PET);
    addSummon(all, summonLottery(SPECIAL), summonLottery(SPECIAL, true), FOR_DIAMONDS, FEATURED);
    addSummon(all, 2300005, 2300006, FOR_DIAMONDS, SURE_PET);
    addSummon(all, 2300008, 2300007, FOR_DIAMONDS, SURE_PET);  // of the rankings
    addSummon(all, 2300519, 2300520, FOR_DIAMONDS, FEATURED);

    for (const SummonRow& row : all.tables.all<SummonRow>()) {
        if (row.Type == DIAMONDS || &row != &summonOf(all.tables, row.Type)) continue;
        const SummonClasses classes(all, row);
        const int64_t any = all.pool(classes.any()), best = all.pool(classes.best());
        addSummon(all, summonLottery(row.Type), summonLottery(row.Type, true), any, best);
    }

    const Entries fragments = addFragmentBoxes(all);
    const auto only = [&](int64_t item, int count) { return Entries{{all.box({item, count}), 1}}; };
    all.add(FIRST_SUMMONS_LOTTERY, LotteryRow::IN_TURN,
            {0, 0, all.pool(2200005, evenly(fine.A_Pool)), 1, all.pool(2200007, only(CRATE, 5)), 2,
             all.pool(2200006, evenly(cheap.B_Pool)), 3, all.pool(2200008, fragments), 4,
             all.pool(2200009, evenly(fine.A_Pool)), 5});
    all.add(2300012, LotteryRow::ONE_OF,
            {all.pool(2200015, fragments), 1, 25, all.pool(2200016, evenly(cheap.C_Pool)), 1, 10,
             all.pool(2200017, only(CRATE, 2)), 1, 15, all.pool(2200018, only(ITEM_CHIP_ALL, 1)), 1,
             10, all.pool(2200019, only(WHETSTONE, 3)), 1, 40});
    for (const int64_t retired : {2300015, 2300016, 2300017})
        all.add(retired, LotteryRow::ONE_OF, {});
}

// Modes and activities

/// The last digit of a chest's lottery tells what it holds, the two before it the difficulty.
void addTowerChests(Lotteries& all) {
    for (const Tower_DropRow& chest : all.tables.all<Tower_DropRow>())
        for (const auto& opening : chest.LOTTERY_ID)
            for (const int64_t id : opening) {
                const int64_t n = id / 10 % 100;
                const Goods BY_DIGIT[] = {
                    {{ITEM_COIN_ID, 10'000 * n}},
                    {{WHETSTONE, 2 * n}, {THREAD, 2 * n}, {ITEM_TALENT_ID, n}, {CRATE, 1 + n / 3}},
                    {{CRATE, 2 + n}, {SCROLL_CHEST, 1}, {ITEM_TALENT_ID, 2 * n}},
                    {{DUST, 5 * n}, {KNOT, 1}, {SCROLL_CHEST, 2}}};
                all.oneOf(id, BY_DIGIT[size_t(id % 10 - 1) % std::size(BY_DIGIT)]);
            }
}

void addGroupBattles(Lotteries& all) {
    for (const Team_WarRow& battle : all.tables.all<Team_WarRow>()) {
        const int n = battle.Difficult;
        all.eachOf(battle.Reward, {{{GREEN_ORE, 2 + n}}, {{BLUE_ORE, n}, 60}});
        all.eachOf(battle.Reward_Lose, {{{GREEN_ORE, n}}});
        all.eachOf(battle.Reward_h.at(0), {{{ITEM_COIN_ID, 5'000 * n}}});
        all.eachOf(battle.Reward_h.at(1), {{{ITEM_COIN_ID, 1'000 * n}}});
    }
}

void addSmallGifts(Lotteries& all) {
    for (const SprobotRow& robot : all.tables.all<SprobotRow>()) {
        all.eachOf(robot.LOOT.at(0), {{{ITEM_DIAMOND_ID, robot.LEVEL}}});
        all.oneOf(robot.LOOT.at(1),
                  {{CRATE, robot.STAR}, {WHETSTONE, 3 * robot.STAR}, {THREAD, 3 * robot.STAR}});
    }
    for (const Activity_DuiPoolRow& shop : all.tables.all<Activity_DuiPoolRow>()) {
        const int64_t plain = shop.Show_Item.at(0), fine = shop.Show_Item.at(1);
        all.eachOf(shop.Stam_6, {{{plain, 1}}, {{fine, 1}, 25}});
        all.eachOf(shop.Stam_12, {{{plain, 2}}, {{fine, 1}, 50}});
    }
    const Const& constants = all.tables.constants();
    const int64_t gardenGifts[] = {constants.BAR_QUALITY_1_LOTTERY_ID,
                                   constants.BAR_QUALITY_2_LOTTERY_ID,
                                   constants.BAR_QUALITY_3_LOTTERY_ID};
    for (int quality = 1; quality <= 3; ++quality)
        all.oneOf(gardenGifts[quality - 1], {{ITEM_COIN_ID, 5'000 * quality},
                                             {PET_EXP_ID, 1'000 * quality},
                                             {ITEM_DIAMOND_ID, 5 * quality}});
}

Lotteries allLotteries(const Tables& tables) {
    Lotteries all(tables);
    addSummons(all);
    addTowerChests(all);
    addGroupBattles(all);
    addSmallGifts(all);
    addStages<StageRow>(all);
    addStages<Stage_YijiRow>(all);
    addStages<Stage_ghRow>(all);
    addStages<Stage_LeyuanRow>(all);
    addStages<Stage_CatlabRow>(all);
    std::ranges::sort(all.boxes, {}, &DropRow::DROP_BOX_ID);
    std::ranges::sort(all.pools, {}, &Lottery_PoolRow::BOX_ID);
    return all;
}

const Maker dropTable("Drop",
                      [](const Tables& tables) { return tableOf(allLotteries(tables).boxes); });
const Maker pools("Lottery_Pool",
                  [](const Tables& tables) { return tableOf(allLotteries(tables).pools); });
const Maker lotteries("Lottery", [](const Tables& tables) {
    const Lotteries all = allLotteries(tables);
    std::vector<LotteryRow> rows;
    for (const auto& [id, row] : all.lotteries) rows.push_back(row);
    return tableOf(rows);
});

}  // namespace
