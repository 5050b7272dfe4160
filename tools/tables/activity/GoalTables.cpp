// Activities that reward goals: a power or level, diamonds spent, days of recharging.
#include "app/config/activity/ActivityRewards.h"
#include "tools/tables/Rows.h"
#include "tools/tables/goods/Goods.h"

using namespace game;

namespace {

// Builds the rows of three activity tables, each in a Maker's lambda that fills a vector and
// passes it to tableOf. The first two tables go through addGoals, which works out a reward from a
// goal's position in its list rather than from its number. Row ids come from the vector's size, so
// the order of the calls and of the numbers decides them.
enum Goal { POWER = 1, LEVEL = 2, SPENT = 31, DAYS_IN = 41, RECHARGE_DAY = 44, AMOUNT_ON_DAY = 45 };

/// A goal for each number; `reward` is given its step, from 1.
template <class Row, class Reward>
void addGoals(std::vector<Row>& rows, int64_t activity, Goal goal,
              std::initializer_list<int64_t> numbers, Reward&& reward) {
    // Restarts with each call, while the row ids run on over all activities in the same vector.
    int step = 0;
    for (const int64_t number : numbers)
        rows.push_back(
            Row{Activity_GoalRow{int(rows.size()) + 1, activity, goal, {number}, reward(++step)}});
}

const Maker goals("Activity_Goal", [](const Tables&) {
    std::vector<Activity_GoalRow> rows;
    addGoals(
        rows, 2070001, POWER,
        {500, 1000, 2000, 3500, 5000, 6500, 8000, 10000, 12000, 15000, 20000, 30000, 50000, 80000},
        [](int n) {
            // The talent item rises every second step: (n + 1) / 2 gives 1, 1, 2, 2 and so on up
            // to 7 at step 14.
            return Goods{{COINS, 20'000 * n},    {WHETSTONE, 5 * n}, {THREAD, 5 * n},
                         {ITEM_PHYPOWER_ID, 30}, {DIAMONDS, 10 * n}, {ITEM_TALENT_ID, (n + 1) / 2}};
        });
    addGoals(rows, 2150001, LEVEL, {10, 15, 20, 25, 30, 35, 40, 50, 60, 70, 80, 90, 100},
             [](int n) {
                 return Goods{{DIAMONDS, 20 * n}, {COINS, 20'000 * n}, {CRATE, 2 * n}};
             });
    addGoals(rows, 2160001, DAYS_IN, {1, 2, 3, 5, 7, 10, 14, 21, 30}, [](int n) {
        // One pet for each number of days above, found by step: 30 days is step 9 and takes
        // PETS[8]. A further goal needs a further pet, or the index runs past the end.
        constexpr int64_t PETS[] = {10040029, 10010048, 10040022, 10040025, 10010060,
                                    10010073, 10020041, 10050006, 10050007};
        return Goods{
            {DIAMONDS, 20 + 10 * n}, {ITEM_PHYPOWER_ID, 60}, {petFragment(PETS[n - 1]), 10}};
    });
    return tableOf(rows);
});

const Maker rebates("Activity_Xiao", [](const Tables&) {
    const auto reward = [](int n) {
        return Goods{{VIOLET_ORE, 2 * n - 1},
                     {BLUE_ORE, 15 + 5 * n},
                     {GREEN_ORE, 10 * n},
                     {PET_EXP_ID, 10'000 * n},
                     {COINS, 800'000 + 200'000 * n}};
    };
    std::vector<Activity_XiaoRow> rows;
    addGoals(rows, 2190001, SPENT, {1000, 1500, 2000, 5000, 10000, 20000}, reward);
    addGoals(rows, 2190002, SPENT, {1000, 2000, 4000, 7000, 15000, 25000}, reward);
    return tableOf(rows);
});

const Maker serialCharges("Activity_SerialCharge", [](const Tables&) {
    std::vector<Activity_SerialChargeRow> rows;
    // An amount of 0 selects RECHARGE_DAY with the day as its only parameter; otherwise the amount
    // goes before the day.
    const auto add = [&](int64_t activity, int days, int amount) {
        const auto goal = [&](int day, const Goods& reward) {
            using Para = std::vector<int64_t>;
            rows.push_back({{int(rows.size()) + 1, activity, amount ? AMOUNT_ON_DAY : RECHARGE_DAY,
                             amount ? Para{amount, day} : Para{day}, reward}});
        };
        // The reward for the whole run comes first, so five days make six rows, and the last day's
        // number stands in two of them.
        goal(days, {{SPARK, 2 * days}, {DIAMONDS, 100 * days}});
        for (int day = 1; day <= days; ++day)
            goal(day, {{SPARK, 3},
                       {ITEM_TALENT_ID, 10},
                       {COINS, 100'000 + 20'000 * day},
                       {PET_EXP_ID, day == 5 ? 10'000 : 4'000 + 1'000 * day}});
    };
    add(2210001, 5, 0);
    add(2210002, 3, 0);
    add(2210003, 4, 150);
    return tableOf(rows);
});

}  // namespace
