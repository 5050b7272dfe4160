// Which pets and things the eggs of a summon bring, and how likely each of them is. The table
// Summon lists them by class.
#include <algorithm>
#include <stdexcept>

#include "app/config/goods/DropRules.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/Summon.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Character.h"
#include "tools/tables/goods/Lotteries.h"

namespace game {

namespace {

/// One pet's fragments, or two of them: the small prizes of the summon for diamonds.
Entries addFragmentBoxes(Lotteries& all) {
    std::vector<int64_t> pets;
    for (int64_t pet = 10050001; pet <= 10050016; ++pet) pets.push_back(pet);
    pets.insert(pets.end(), {10040017, 10040018, 10040019});
    Entries entries;
    for (const int64_t pet : pets) {
        // Numbered by the count of entries so far: 16 pets in a row and three more get 2'100'001
        // to 2'100'019 without gaps. A pet added in the middle would move the ids after it.
        const int64_t id = 2'100'001 + int64_t(entries.size());
        // The first box is sure to hold a single piece; the others hold one at 70 percent and two
        // at 30.
        all.boxes.push_back(
            {id, petFragment(pet), 0, entries.empty() ? std::vector{SURE} : std::vector{70, 30}});
        entries.push_back({id, 1});
    }
    return entries;
}

/// What a kind of summon lists, by class: each class has its share of the draws, whatever its size.
class SummonClasses {
public:
    // Pets and gear become prizes with a share in percent, and items fill what is left. Pets of
    // all six classes take 1 + 1 + 3 + 10 + 4 + 12 = 31 percent. Ids in the pools for items,
    // equipment and cards must exist in their tables, as those lookups are used without a test.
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
            // Plain items come by threes with weight 3. The others come singly, with weight 2
            // below grade 6 and 1 from there on; fragments of pets count among them even at a low
            // grade.
            const bool plain = item.GRADE <= 3 && item.KIND != ItemKind::PET_FRAGMENT;
            items_.push_back({all.box({id, plain ? 3 : 1}), plain ? 3 : item.GRADE < 6 ? 2 : 1});
        }
    }

    /// The prizes that ten draws are sure of. A legend is never sure.
    Entries best() const { return hasLegend_ || prizes_.empty() ? any() : prizes_; }
    // Prizes keep their weights, and items split the percents that remain. With 31 percent taken
    // and two items of weights 3 and 1, the 6900 left become 5175 and 1725. The lower bound of 1
    // keeps an item in the draw when rounding or large shares would leave it nothing.
    Entries any() const {
        Entries entries = prizes_;
        // Is 0 when there are no items, but then the loop that divides by it doesn't run.
        const int weights = weightOf(items_);
        for (const Weighted& item : items_)
            entries.push_back(
                {item.id, std::max(1, (SURE - shares_) * FINE * item.weight / weights)});
        return entries;
    }

private:
    // Counting in hundredths lets a small share be split in whole numbers: 1 percent over 7 ids
    // gives 100 / 7 = 14 each, where a plain 1 / 7 would be 0.
    static constexpr int FINE = 100;  // weight of one percent

    static int weightOf(const Entries& entries) {
        int sum = 0;
        for (const Weighted& entry : entries) sum += entry.weight;
        return sum;
    }
    void addClass(const std::vector<int64_t>& ids, int share) {
        // An empty class claims no share, so its draws go to the items.
        if (!ids.empty()) shares_ += share;
        // 3 percent over four pets make 300 / 4 = 75 each. An id listed twice gets its part twice.
        for (const int64_t id : ids)
            prizes_.push_back({id, std::max(1, share * FINE / int(ids.size()))});
    }
    void addPets(std::vector<int64_t> pets, int share) {
        constexpr int LEGEND = 20;
        // pets is a copy, so the row itself stays as it is. Unknown ids have to go first: the next
        // loop uses the result of find without a test, and addClass divides the share by the
        // number of ids left.
        std::erase_if(pets, [&](int64_t id) { return !all_.tables.find<CharacterRow>(id); });
        // One legend in any class sets the flag for the whole summon. best then returns the full
        // list of any, items included, instead of the prizes alone.
        for (const int64_t pet : pets)
            hasLegend_ |= all_.tables.find<CharacterRow>(pet)->Qualifications >= LEGEND;
        addClass(pets, share);
    }
    void addGear(const SummonRow& row, int grade, int share) {
        // Equipment and cards of one grade go into the same class, so they split its share between
        // them.
        std::vector<int64_t> boxes;
        for (const int64_t id : row.Equip_Pool)
            if (all_.tables.find<EquipRow>(id)->Quality == grade)
                boxes.push_back(all_.box({id, 1}));
        for (const int64_t id : row.Card_Pool) {
            if (all_.tables.find<CardRow>(id)->Grade != grade) continue;
            boxes.push_back(all_.box({id, 1}));
            // Besides the card itself, five of its piece join the items, the lighter the higher
            // the grade: weight 6 at grade 2, 1 at grade 7. front needs at least one item with
            // this C_ID.
            const ItemRow* piece = all_.tables.all<ItemRow>().having<&ItemRow::C_ID>(id).front();
            items_.push_back({all_.box({piece->ID, 5}), 8 - grade});
        }
        addClass(boxes, share);
    }

    // Held by reference, so the Lotteries must outlive this object; building it also adds boxes
    // there.
    Lotteries& all_;
    Entries prizes_, items_;
    int shares_ = 0;  // percent of the draws that are prizes
    bool hasLegend_ = false;
};

void addSummon(Lotteries& all, int64_t single, int64_t ten, int64_t any, int64_t best) {
    // The lists are triples of pool, number of draws and percent. Ten draws are nine from any and
    // one from best, each part certain.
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
    // Newest means last in the order of the table. back needs a row to return, so a kind without
    // rows throws before it is reached.
    const auto rows = tables.all<SummonRow>().having<&SummonRow::Type>(kind);
    if (rows.empty()) throw std::runtime_error("Summon: no row of Type " + std::to_string(kind));
    return *rows.back();
}

}  // namespace

void addSummons(Lotteries& all) {
    enum Kind { COINS = 1, DIAMONDS, SPECIAL, RANKING = 6 };
    constexpr int64_t FEATURED = 2200001, FOR_DIAMONDS = 2200010, SURE_PET = 2200144,
                      LIMITED = 2200564;
    const SummonRow &cheap = summonOf(all.tables, COINS), &fine = summonOf(all.tables, DIAMONDS);

    // Serves both pools for diamonds, which several of the summons below share by id.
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
        // summonOf returns a reference into the table, so comparing addresses tells whether this
        // row is the last of its Type; earlier ones are left out. The kind for diamonds has its
        // lotteries from above.
        if (row.Type == DIAMONDS || &row != &summonOf(all.tables, row.Type)) continue;
        const SummonClasses classes(all, row);
        const int64_t any = all.pool(classes.any()), best = all.pool(classes.best());
        addSummon(all, summonLottery(row.Type), summonLottery(row.Type, true), any, best);
    }

    const Entries fragments = addFragmentBoxes(all);
    const auto only = [&](int64_t item, int count) { return Entries{{all.box({item, count}), 1}}; };
    // Pairs of a pool and its turn: turn 0 names pool 0, and turns 1 to 5 have a pool each. Braces
    // are evaluated from left to right, so the pools are added in the order in which they stand
    // here.
    all.add(FIRST_SUMMONS_LOTTERY, LotteryRow::IN_TURN,
            {0, 0, all.pool(2200005, evenly(fine.A_Pool)), 1, all.pool(2200007, only(CRATE, 5)), 2,
             all.pool(2200006, evenly(cheap.B_Pool)), 3, all.pool(2200008, fragments), 4,
             all.pool(2200009, evenly(fine.A_Pool)), 5});
    // Triples again, and as one of them is drawn the percents must make 100: 25 + 10 + 15 + 10 +
    // 40. A change to one has to be balanced by another.
    all.add(2300012, LotteryRow::ONE_OF,
            {all.pool(2200015, fragments), 1, 25, all.pool(2200016, evenly(cheap.C_Pool)), 1, 10,
             all.pool(2200017, only(CRATE, 2)), 1, 15, all.pool(2200018, only(ITEM_CHIP_ALL, 1)), 1,
             10, all.pool(2200019, only(WHETSTONE, 3)), 1, 40});
    // Kept as rows without entries, so that an id which names one of them is still found;
    // checkList lets an empty list pass.
    for (const int64_t retired : {2300015, 2300016, 2300017})
        all.add(retired, LotteryRow::ONE_OF, {});
}

}  // namespace game
