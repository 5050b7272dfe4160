// Activities that reward recharges, by their sum or one by one.
#include "app/config/activity/ActivityRewards.h"
#include "tools/tables/Rows.h"
#include "tools/tables/goods/Goods.h"

using namespace game;

namespace {

// Fills two tables of recharge rewards, Con_Chong for sums and Once_Chong for single amounts. In
// both, a local add turns a list of thresholds into rows for one activity and raises most rewards
// with the position in that list. Ids continue from one activity to the next, so reordering the
// calls renumbers the rows.
const Maker rechargeSums("Con_Chong", [](const Tables&) {
    std::vector<Con_ChongRow> rows;
    const auto add = [&](int64_t activity, std::initializer_list<int> sums) {
        int n = 0;
        for (const int sum : sums) {
            ++n;
            // n / 2 * 2 rounds the position down to an even number. The fourth sum of 2020001,
            // 2500, gives 1 + 5 + 4 = 10 SPARK.
            rows.push_back({int(rows.size()) + 1,
                            activity,
                            sum,
                            {{SPARK, 1 + sum / 500 + n / 2 * 2},
                             {COINS, 100'000 * n},
                             {CRATE, 10 * n},
                             {VIOLET_ORE, n}}});
        }
    };
    add(2020001, {100, 500, 1000, 2500, 5000, 10000, 20000, 30000});
    add(2020002, {120, 300, 1000, 2500, 5000, 10000});
    constexpr int64_t EVERY_DAY = 2010001;
    struct Tier {
        int sum, crates, share;
    };
    constexpr int BIG_PACK = 978;  // the diamonds that it counts for
    // The first entry names Tier because the type of the whole list is deduced from it. share
    // scales both coins and PET_EXP_ID: 4 gives 200'000 and 20'000.
    for (const auto& [sum, crates, share] : {Tier{60, 7, 1}, {300, 15, 2}, {BIG_PACK, 40, 4}})
        rows.push_back({int(rows.size()) + 1,
                        EVERY_DAY,
                        sum,
                        {{CRATE, crates}, {COINS, 50'000 * share}, {PET_EXP_ID, 5'000 * share}}});
    return tableOf(rows);
});

const Maker singleRecharges("Once_Chong", [](const Tables&) {
    constexpr int CHANCES = 6;
    constexpr int64_t DESCRIPTION = 160005636;
    std::vector<Once_ChongRow> rows;
    const auto add = [&](int64_t activity, std::initializer_list<int> amounts) {
        int n = 0;
        for (const int amount : amounts) {
            ++n;
            // Nine diamonds for every ten begun: 35 becomes 44 / 10 = 4 and gives 36, while 6
            // gives 9. The other two rewards depend on the position only.
            rows.push_back(
                {int(rows.size()) + 1,
                 activity,
                 amount,
                 CHANCES,
                 {{DIAMONDS, (amount + 9) / 10 * 9}, {WHETSTONE, 10 * n}, {COINS, 50'000 * n}},
                 0,
                 DESCRIPTION});
        }
    };
    for (const int64_t activity : {2030001, 2030002}) add(activity, {6, 30, 98, 198, 328, 648});
    // The later ones ask for the prices of this edition's store.
    add(2030003, {35, 69, 179, 279, 489, 1000});
    // The end is included, which makes eight activities of three rows each.
    for (int64_t activity = 2030023; activity <= 2030030; ++activity) add(activity, {35, 179, 489});
    return tableOf(rows);
});

}  // namespace
