// What the daily sign-in gives. The first seven days of a new player stand in
// res/config/Activity_NewQian.tsv.
#include "app/config/activity/ActivityRewards.h"
#include "tools/tables/Rows.h"
#include "tools/tables/goods/Goods.h"

using namespace game;

namespace {

/// Every month gives the same, day by day, for as many days as it has.
const Maker signIn("Activity_Qian", [](const Tables&) {
    // Goes into the row unchanged, where other days have a number from 1 to 12.
    constexpr int NEVER = -1;
    // The position is the day of the month. All 31 entries are needed, and shorter months use only
    // the front: the last one, SPARK, is reached in months of 31 days alone.
    constexpr std::pair<int, ItemCount> DAYS[] = {
        {1, {COINS, 20'000}},         {NEVER, {DIAMONDS, 20}},
        {2, {JOB_CHEST, 1}},          {NEVER, {ITEM_TALENT_ID, 2}},
        {3, {COINS, 30'000}},         {NEVER, {DIAMONDS, 20}},
        {4, {JOB_CHEST, 1}},          {5, {COINS, 40'000}},
        {NEVER, {DIAMONDS, 20}},      {6, {JOB_CHEST, 1}},
        {NEVER, {ITEM_TALENT_ID, 3}}, {7, {COINS, 50'000}},
        {NEVER, {DIAMONDS, 20}},      {8, {JOB_CHEST, 1}},
        {9, {COINS, 60'000}},         {NEVER, {DIAMONDS, 20}},
        {6, {JOB_CHEST, 1}},          {NEVER, {ITEM_TALENT_ID, 4}},
        {7, {COINS, 70'000}},         {NEVER, {DIAMONDS, 20}},
        {8, {JOB_CHEST, 1}},          {9, {CRATE, 5}},
        {NEVER, {DIAMONDS, 20}},      {10, {JOB_CHEST, 1}},
        {NEVER, {ITEM_TALENT_ID, 5}}, {11, {COINS, 80'000}},
        {NEVER, {DIAMONDS, 30}},      {12, {JOB_CHEST, 1}},
        {NEVER, {COINS, 100'000}},    {NEVER, {DIAMONDS, 50}},
        {NEVER, {SPARK, 3}}};
    // February has 29 days, so its last day has a row in leap years too.
    constexpr int LENGTHS[] = {31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    std::vector<Activity_QianRow> rows;
    // The order of the months decides the ids, which count up from the first row: 1 February is
    // 690'010'001, and 1 January comes after 335 rows as 690'010'336. Starting with January would
    // renumber every day.
    for (const int month : {2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 1})
        for (int day = 1; day <= LENGTHS[month - 1]; ++day)
            rows.push_back({690'010'001 + int64_t(rows.size()), 2080001, month, day,
                            DAYS[day - 1].first, DAYS[day - 1].second});
    return tableOf(rows);
});

}  // namespace
