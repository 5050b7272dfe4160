#pragma once

#include <map>
#include <utility>
#include <vector>

#include "app/config/goods/Lottery.h"
#include "app/config/table/Tables.h"
#include "tools/tables/goods/Goods.h"

namespace game {

using Entries = std::vector<Weighted>;

constexpr int SURE = 100;

struct Chance {
    ItemCount goods;
    int percent = SURE;
};

/// The tables Drop, Lottery_Pool and Lottery while they are written. Equal boxes, and the pools
/// that hold only one box, are shared.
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

/// The summons: which pets an egg brings, and how likely each of them is.
void addSummons(Lotteries& all);

}  // namespace game
