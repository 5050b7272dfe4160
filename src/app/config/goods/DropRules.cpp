/*
 * Draws rewards from the lottery tables in three steps: poolsOf chooses the pools of a lottery,
 * drawFromPool picks an entry of each pool by weight, and openBox settles the amount if that entry
 * is a box. All chance comes through the caller's dice, so the same rolls in the same order give
 * the same result.
 */
#include "app/config/goods/DropRules.h"

#include <algorithm>
#include <stdexcept>

#include "app/config/goods/Lottery.h"

namespace game {

namespace {

constexpr int PERCENT = 100;

// The last chance is not read, since whatever the others leave falls to it. With chances 70, 20,
// 10 a roll of 75 leaves 5 after the first and goes below 0 at the second: two portions, or 6
// pieces if Num is 3. An empty list gives one portion.
ItemCount openBox(const DropRow& box, const RollDice& dice) {
    const std::vector<int>& chances = box.DROP_PROBABILITY;
    size_t portions = 1;
    for (int roll = dice(PERCENT); portions < chances.size(); ++portions)
        if ((roll -= chances[portions - 1]) < 0) break;
    return {box.DROP_ITEM, int64_t(portions) * std::max<int64_t>(box.Num, 1)};
}

/// The pools that one try of a lottery draws from, each as often as it does.
std::vector<int64_t> poolsOf(const LotteryRow& lottery, const RollDice& dice, int nthTry) {
    const std::vector<int64_t>& list = lottery.LOTTERY_LIST;
    std::vector<int64_t> pools;
    // Here the list holds pairs, not triples; a pool of 0 marks a try that yields nothing from
    // that pair.
    if (lottery.LOTTERY_TYPE == LotteryRow::IN_TURN) {
        for (size_t at = 0; at + 1 < list.size(); at += 2)
            if (list[at] != 0 && list[at + 1] == nthTry) pools.push_back(list[at]);
        return pools;
    }
    // ONE_OF carries a single roll through all triples, while EACH_OF rolls anew for each. With
    // the triples (A, 1, 30) and (B, 2, 50), ONE_OF and a roll of 45, A leaves 15 and B is hit, so
    // B is drawn twice. A roll of 85 passes both and yields nothing.
    const bool onlyOne = lottery.LOTTERY_TYPE == LotteryRow::ONE_OF;
    int64_t roll = onlyOne ? dice(PERCENT) : 0;
    for (size_t at = 0; at + 2 < list.size(); at += 3) {
        if (!onlyOne) roll = dice(PERCENT);
        if ((roll -= list[at + 2]) >= 0) continue;
        pools.insert(pools.end(), size_t(list[at + 1]), list[at]);
        if (onlyOne) break;
    }
    return pools;
}

}  // namespace

int64_t pickWeighted(const std::vector<Weighted>& entries, const RollDice& dice) {
    int total = 0;
    for (const Weighted& entry : entries) total += entry.weight;
    if (total <= 0) return 0;
    auto entry = entries.begin();
    // The roll is below the total, so the walk stops before the end of the list. With weights 3
    // and 1, rolls 0 to 2 take the first entry and 3 the second; a weight of 0 is passed over.
    for (int roll = dice(total); (roll -= entry->weight) >= 0;) ++entry;
    return entry->id;
}

ItemCount drawFromPool(const Tables& tables, int64_t pool, const RollDice& dice) {
    const int64_t id = pickWeighted(tables.get<Lottery_PoolRow>(pool).BOX_SORT, dice);
    if (!id) throw std::runtime_error("Lottery_Pool: " + std::to_string(pool) + " is empty");
    const DropRow* box = tables.find<DropRow>(id);
    // An id without a row in Drop is itself the thing won, such as a character.
    return box ? openBox(*box, dice) : ItemCount{id, 1};
}

std::vector<ItemCount> drawLottery(const Tables& tables, int64_t lottery, const RollDice& dice,
                                   int nthTry) {
    std::vector<ItemCount> drawn;
    for (const int64_t pool : poolsOf(tables.get<LotteryRow>(lottery), dice, nthTry))
        drawn.push_back(drawFromPool(tables, pool, dice));
    return drawn;
}

std::vector<ItemCount> drawLotteries(const Tables& tables, std::span<const int64_t> lotteries,
                                     const RollDice& dice) {
    std::vector<ItemCount> sums;
    for (const int64_t lottery : lotteries)
        for (const ItemCount& drawn : drawLottery(tables, lottery, dice)) {
            // Things keep the order in which they were first drawn; later draws only raise the
            // count.
            const auto sum = std::ranges::find(sums, drawn.id, &ItemCount::id);
            if (sum == sums.end())
                sums.push_back(drawn);
            else
                sum->count += drawn.count;
        }
    return sums;
}

}  // namespace game
