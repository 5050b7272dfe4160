// What the activities ask and give, where one is like the next.
#include <algorithm>

#include "app/config/activity/ActivityExchange.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/activity/ActivityRewards.h"
#include "app/config/activity/Activity_Qiang.h"
#include "app/config/goods/DropRules.h"
#include "app/config/store/Recharge.h"
#include "tools/tables/Rows.h"
#include "tools/tables/goods/Goods.h"

using namespace game;

namespace {

constexpr int64_t COINS = ITEM_COIN_ID, DIAMONDS = ITEM_DIAMOND_ID, SPARK = ITEM_CHIP_ALL,
                  HAMMER = 164010032, JOB_CHEST = 730000024, CONFETTI = 167100016;

// Goals

enum Goal { POWER = 1, LEVEL = 2, SPENT = 31, DAYS_IN = 41, RECHARGE_DAY = 44, AMOUNT_ON_DAY = 45 };

/// A goal for each number; `reward` is given its step, from 1.
template <class Row, class Reward>
void addGoals(std::vector<Row>& rows, int64_t activity, Goal goal,
              std::initializer_list<int64_t> numbers, Reward&& reward) {
    // The step starts again at 1 with each call, but the index runs on from the rows already
    // there, so several activities can follow one another in a table. Row must be Activity_GoalRow
    // or a type that can be built from one.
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
            // (n + 1) / 2 rounds up, so ITEM_TALENT_ID grows at every second step: 1, 1, 2, 2 and
            // so on to 7 at step 14, where the coins reach 280,000.
            return Goods{{COINS, 20'000 * n},    {WHETSTONE, 5 * n}, {THREAD, 5 * n},
                         {ITEM_PHYPOWER_ID, 30}, {DIAMONDS, 10 * n}, {ITEM_TALENT_ID, (n + 1) / 2}};
        });
    addGoals(rows, 2150001, LEVEL, {10, 15, 20, 25, 30, 35, 40, 50, 60, 70, 80, 90, 100},
             [](int n) {
                 return Goods{{DIAMONDS, 20 * n}, {COINS, 20'000 * n}, {CRATE, 2 * n}};
             });
    addGoals(rows, 2160001, DAYS_IN, {1, 2, 3, 5, 7, 10, 14, 21, 30}, [](int n) {
        // One pet for each number in the list above, nine of both: a tenth number without a tenth
        // pet would read past the end.
        constexpr int64_t PETS[] = {10040029, 10010048, 10040022, 10040025, 10010060,
                                    10010073, 10020041, 10050006, 10050007};
        return Goods{
            {DIAMONDS, 20 + 10 * n}, {ITEM_PHYPOWER_ID, 60}, {petFragment(PETS[n - 1]), 10}};
    });
    return tableOf(rows);
});

const Maker rebates("Activity_Xiao", [](const Tables&) {
    // Depends on the step, not on the amount spent, so both activities give the same prizes for
    // different sums. Step 1 gives 1 VIOLET_ORE and 1,000,000 coins, step 6 gives 11 and
    // 2,000,000.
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
    // An amount of 0 asks only for the day, with the goal RECHARGE_DAY and Para {day}. Another
    // amount makes it AMOUNT_ON_DAY with Para {amount, day}, in that order.
    const auto add = [&](int64_t activity, int days, int amount) {
        const auto goal = [&](int day, const Goods& reward) {
            using Para = std::vector<int64_t>;
            rows.push_back({{int(rows.size()) + 1, activity, amount ? AMOUNT_ON_DAY : RECHARGE_DAY,
                             amount ? Para{amount, day} : Para{day}, reward}});
        };
        // The big prize comes first and has the same Para as the last day's own row, so a run of 5
        // days makes 6 rows: one with 10 SPARK and 500 diamonds, then days 1 to 5.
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

/// Every month gives the same, day by day, for as many days as it has.
const Maker signIn("Activity_Qian", [](const Tables&) {
    constexpr int NEVER = -1;
    // Indexed by day - 1, so it needs 31 entries. A shorter month uses the front part: 30 days
    // miss the SPARK at the end, and February's 29 stop at the 100,000 coins.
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
    constexpr int LENGTHS[] = {31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    std::vector<Activity_QianRow> rows;
    // The ids count rows, so this order fixes them: 1 February is 690010001 and 1 January, after
    // 335 rows, is 690010336. Starting with another month would renumber the rows.
    for (const int month : {2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 1})
        for (int day = 1; day <= LENGTHS[month - 1]; ++day)
            rows.push_back({690'010'001 + int64_t(rows.size()), 2080001, month, day,
                            DAYS[day - 1].first, DAYS[day - 1].second});
    return tableOf(rows);
});

// Recharges

const Maker rechargeSums("Con_Chong", [](const Tables&) {
    std::vector<Con_ChongRow> rows;
    const auto add = [&](int64_t activity, std::initializer_list<int> sums) {
        int n = 0;
        for (const int sum : sums) {
            ++n;
            // Integer arithmetic from left to right: n / 2 * 2 rounds n down to an even number.
            // The first sum, 100, gives 1 SPARK; the third, 1000, gives 1 + 2 + 2 = 5.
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
    // Naming Tier once is enough for the compiler to deduce the type of the list. These rows share
    // the table with the two activities above, so their index runs on from 15.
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
            // The diamonds are nine for each ten of the amount, rounded up: 6 gives 9, 35 gives 36
            // and 98 gives 90. The other prizes follow the place in the list, not the amount.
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
    for (int64_t activity = 2030023; activity <= 2030030; ++activity) add(activity, {35, 179, 489});
    return tableOf(rows);
});

// Offers

const Maker vipGifts("Activity_VipGift", [](const Tables&) {
    // The place in the list is the VIP level, from 0 to 15, so inserting a price shifts the later
    // ones. The prices don't rise throughout: level 5 has 2000 and level 6 has 1000.
    constexpr int PRICES[] = {30,   100,  150,  250,  500,  2000, 1000, 2000,
                              3000, 3500, 4000, 5000, 6000, 7000, 8000, 10000};
    std::vector<Activity_VipGiftRow> rows;
    for (const int price : PRICES) {
        const int vip = int(rows.size());
        Goods goods = {{COINS, 300'000 + 100'000 * vip},
                       {WHETSTONE, 100 + 20 * vip},
                       {THREAD, 100 + 20 * vip}};
        if (vip >= 3) goods.push_back({CRATE, 10 * vip});
        // SPARK follows the price, not the level: 10 at level 5, but 5 at level 6.
        if (vip >= 5) goods.push_back({SPARK, price / 200});
        rows.push_back({vip + 1, 2140001, vip, 1, 3 * price, price, goods});
    }
    return tableOf(rows);
});

/// Each cash shop has a block of gift boxes, cheapest first, and sells the first of each price.
constexpr int CASH_SHOPS = 20;
// The order matters: giftBoxes numbers its rows by it, and cashShops counts along to find the same
// numbers. Products may repeat, and each copy is a box of its own. A shop has 16 boxes, but shop
// 19 has 18.
std::vector<int64_t> productsOfCashShop(int shop) {
    std::vector<int64_t> products = {67120001, 67120002, 67120003, 67120004, 67130001, 67130002,
                                     67130003, 67140001, 67140002, 67140001, 67140002, 67140001,
                                     67150001, 67150001, 67160001, 67170001};
    if (shop == CASH_SHOPS - 1) products.insert(products.end(), 2, products.back());
    return products;
}
// The leading digits tell the class: 67120001 gives 0 and 67170001 gives 5. The result indexes
// NAMES in giftBoxes, so products of a cash shop must stay within 0 to 5.
int priceClassOf(int64_t product) { return int(product / 10'000 - 6712); }  // from 0

const Maker giftBoxes("Cash_Shop", [](const Tables& tables) {
    constexpr int64_t NAMES[] = {100010314, 100010315, 100010316, 100090001, 100090002, 100090003};
    // What a box holds beside diamonds, and how many units of its price buy one.
    constexpr std::pair<int64_t, int> EXTRAS[] = {
        {CRATE, 4}, {SPARK, 30}, {VIOLET_ORE, 50}, {ITEM_TALENT_ID, 10}, {WHETSTONE, 2}};
    std::vector<Cash_ShopRow> rows;
    for (int shop = 1; shop <= CASH_SHOPS; ++shop)
        for (const int64_t product : productsOfCashShop(shop)) {
            const int size = priceClassOf(product);
            // The product must exist in the Recharge table, as the result of find is used at once.
            // The conversion drops a fraction, and offerChecks would then report a price that
            // differs from the store's.
            const int price = int(tables.find<RechargeRow>(product)->Amount);
            // The extra changes with the shop, with the price class and after every third box, in
            // a cycle of five. The very first box has 1 + 0 + 0 = 1, which is SPARK, one for each
            // 30 units of price.
            const auto [extra, unitsEach] =
                EXTRAS[size_t(shop + size + rows.size() / 3) % std::size(EXTRAS)];
            // Coins come per full 50 of the price, since the division is made first: a price of
            // 120 gives 200,000. ID must stay the count of rows, because cashShops refers to it.
            Cash_ShopRow box{.ID = int(rows.size()) + 1,
                             .Sort = size + 1,
                             .Name = NAMES[size],
                             .Price = price,
                             .Recharge_ID = product,
                             .Buy_Limit = size == 0   ? 3
                                          : size == 1 ? 5
                                                      : 10,
                             .Icon = std::min(size + 1, 3),
                             .Mark = size == 2,
                             .Vip_Exp = 2 * price,
                             .Reward = {{DIAMONDS, 2 * price},
                                        {extra, price / unitsEach},
                                        {COINS, price / 50 * 100'000}}};
            if (size >= 2) box.Reward.push_back({HAMMER, price / 450});
            rows.push_back(box);
        }
    return tableOf(rows);
});

const Maker cashShops("Activity_Cashshop", [](const Tables&) {
    std::vector<Activity_CashshopRow> rows;
    // Counts boxes over all shops and isn't reset, so that it equals the ID that giftBoxes gives
    // the same box: shop 2 starts at 17.
    int box = 0;
    for (int shop = 1; shop <= CASH_SHOPS; ++shop) {
        rows.push_back({2320000 + shop});
        std::vector<int>& content = rows.back().Content;
        // The size of content is the price class still wanted, so only the first box of each class
        // is taken. This needs the classes in rising order without a gap. Shop 1 gets 1, 5, 8, 13,
        // 15 and 16.
        for (const int64_t product : productsOfCashShop(shop))
            if (++box; priceClassOf(product) == int(content.size())) content.push_back(box);
    }
    return tableOf(rows);
});

const Maker mysteryBoxes("Secret_Treasury", [](const Tables& tables) {
    constexpr int64_t FIRST_NAME = 100010400;
    constexpr std::pair<int, int64_t> BUNDLES[] = {
        {5, 67180001}, {10, 67190001}, {18, 67200001}, {40, 67220001}, {70, 67230001}};
    std::vector<Secret_TreasuryRow> rows;
    for (const Activity_STRow& sale : tables.all<Activity_STRow>()) {
        int sort = 0;
        for (const auto& [boxes, product] : BUNDLES) {
            // Stored below as 100 * price, in hundredths, which offerChecks divides again; the
            // product must exist in Recharge.
            const int price = int(tables.find<RechargeRow>(product)->Amount);
            rows.push_back({int(rows.size()) + 1,
                            sale.Activity_ID,
                            sort + 1,
                            FIRST_NAME + sort,
                            boxes,
                            100 * price,
                            product,
                            2 * price,
                            1,
                            {summonLottery(sale.summonType), boxes}});
            ++sort;
        }
    }
    return tableOf(rows);
});

/// What a shop sells for its plain and its fine currency.
struct Shelf {
    ItemCount goods;
    int plain, fine, times;
    int confetti = 0;  // which only the mascot drops
};
const std::vector<Shelf> MARKET_DAY = {{{VIOLET_ORE, 1}, 40, 40, 3}, {{SPARK, 1}, 20, 20, 20},
                                       {{164010022, 1}, 0, 10, 5},   {{JOB_CHEST, 1}, 30, 5, 20},
                                       {{CRATE, 10}, 10, 0, 150},    {{WHETSTONE, 10}, 10, 0, 150},
                                       {{THREAD, 10}, 10, 0, 150}};
const std::vector<Shelf> FESTIVAL = {
    {{180010022, 1}, 200, 50, 2},       {{180010021, 1}, 100, 25, 2},
    {{HAMMER, 1}, 120, 20, 2},          {{SPARK, 1}, 10, 0, 20},
    {{VIOLET_ORE, 1}, 20, 4, 10},       {{CRATE, 5}, 0, 2, 50},
    {{ITEM_TALENT_ID, 5}, 0, 0, 20, 3}, {{PET_EXP_ID, 20'000}, 4, 0, 50},
    {{COINS, 50'000}, 2, 0, 100}};

const Maker exchangeShops("Activity_DuiShop", [](const Tables& tables) {
    constexpr int64_t FESTIVAL_TICKET = 164010069;
    std::vector<Activity_DuiShopRow> rows;
    for (const Activity_DuiPoolRow& shop : tables.all<Activity_DuiPoolRow>()) {
        // The first shown item decides which shelves a shop gets: FESTIVAL_TICKET leads to
        // MARKET_DAY, another item to FESTIVAL. Show_Item needs at least two entries, since at()
        // throws otherwise.
        const bool market = shop.Show_Item.at(0) == FESTIVAL_TICKET;
        for (const Shelf& shelf : market ? MARKET_DAY : FESTIVAL) {
            Goods price = {{shop.Show_Item.at(0), shelf.plain},
                           {shop.Show_Item.at(1), shelf.fine},
                           {CONFETTI, shelf.confetti}};
            // Currencies that aren't asked for drop out: in FESTIVAL, ITEM_TALENT_ID has 0, 0 and
            // 3, so only 3 CONFETTI remain.
            std::erase_if(price, [](const ItemCount& part) { return part.count == 0; });
            // In a market the fine currency stands before the plain one: JOB_CHEST costs 5 fine,
            // then 30 plain.
            if (market) std::ranges::reverse(price);
            rows.push_back(
                {int(rows.size()) + 1, shop.Activity_ID, shelf.goods, price, shelf.times});
        }
    }
    return tableOf(rows);
});

const Maker doubles("Activity_Double", [](const Tables&) {
    const std::vector<int> IN_TURN[] = {{4},       {1, 2}, {4, 5},       {6},
                                        {1, 2, 3}, {5},    {1, 2, 4, 5}, {7, 8}};
    std::vector<Activity_DoubleRow> rows;
    for (int n = 1; n <= 4; ++n) rows.push_back({2220000 + n, {1, 2, 4, 5}});
    rows.insert(rows.end(), {{2221001, {1, 2, 3}}, {2221002, {4, 5}}, {2221003, {7, 8}}});
    // The set is chosen by n itself: 5 takes entry 5, which is {5}, 8 takes entry 0, which is {4},
    // and 41 takes entry 1. Adding a set to the list would reshuffle the activities.
    for (size_t n = 5; n <= 41; ++n)
        rows.push_back({2220000 + int64_t(n), IN_TURN[n % std::size(IN_TURN)]});
    return tableOf(rows);
});

const Maker discounts("Activity_Discount", [](const Tables&) {
    using D = SummonDiscount;
    constexpr int PERCENT = 80;
    const std::vector<D> IN_TURN[] = {{{D::TEN_CARDS, PERCENT}, {D::ONE_CARD, PERCENT}},
                                      {{D::TEN_EQUIPS, PERCENT}, {D::ONE_EQUIP, PERCENT}},
                                      {{D::TEN_CARDS, PERCENT}},
                                      {{D::TEN_EQUIPS, PERCENT}}};
    std::vector<Activity_DiscountRow> rows;
    for (size_t n = 0; n < 34; ++n)
        rows.push_back({2240001 + int64_t(n), IN_TURN[n % std::size(IN_TURN)]});
    // The other ids come from n, not from the position, so this extra row in second place shifts
    // none of them.
    rows.insert(rows.begin() + 1, {2241001, IN_TURN[1]});
    return tableOf(rows);
});

const Maker mascot("Activity_BeatPumo", [](const Tables&) {
    struct Visit {
        // Index of the first tier; five more follow it, so starts must lie at least six apart:
        // 227100201 uses up to 227100206, and the next visit begins at 227100207.
        int firstIndex;
        TextId rules;
        int64_t fine, plain;
    };
    constexpr Visit VISITS[] = {{227100101, 100009651, 167100018, 167100017},
                                {227100201, 100010107, 167100048, 167100047},
                                {227100207, 100010107, 165010070, 164010069},
                                {227100301, 100009651, 167100018, 167100017}};
    constexpr std::pair<int, int> TIERS[] = {{3'000'000, 5},   {5'000'000, 8},   {10'000'000, 10},
                                             {15'000'000, 13}, {20'000'000, 16}, {99'999'999, 20}};
    std::vector<Activity_BeatPumoRow> rows;
    // One below the first id, as it is raised before use: the visits become 2271001 to 2271004.
    int64_t activity = 2271000;
    for (const Visit& visit : VISITS) {
        ++activity;
        int tier = 0;
        for (const auto& [damage, count] : TIERS) {
            rows.push_back({visit.firstIndex + tier,
                            activity,
                            damage,
                            visit.rules,
                            {visit.fine, visit.plain, CONFETTI},
                            {{visit.fine, 2}, {visit.plain, count}, {CONFETTI, tier + 1}}});
            ++tier;
        }
    }
    return tableOf(rows);
});

// The summons for a score

constexpr int64_t FIRST_RANKING = 2170001, DRIZZLE = 160040022, BUTTON = 160040025;

void addScores(std::vector<Activity_Qiang_JifenRow>& rows, int64_t activity, int64_t fragment,
               int fourthScore) {
    // The three lists run side by side and need ten entries each. fourthScore has to lie between
    // 100 and 1000 to keep the scores rising; the callers pass 300 or 500.
    const int SCORES[] = {10, 30, 100, fourthScore, 1000, 2000, 3500, 5000, 7000, 10000};
    constexpr int FRAGMENTS[] = {1, 2, 5, 10, 15, 20, 30, 40, 50, 60};
    constexpr int SPARKS[] = {1, 2, 3, 4, 8, 10, 12, 15, 20, 25};
    for (int n = 0; n < int(std::size(SCORES)); ++n)
        rows.push_back(
            {int(rows.size()) + 1,
             activity,
             SCORES[n],
             {{fragment, FRAGMENTS[n]}, {SPARK, SPARKS[n]}, {COINS, 100'000 + 20'000 * n}}});
}

const Maker scores("Activity_Qiang_Jifen", [](const Tables& tables) {
    std::vector<Activity_Qiang_JifenRow> rows;
    // Ten rows for each ranking; the first ranking differs from the rest in its fragment and in
    // its fourth score, 300 instead of 500.
    for (const Activity_QiangRow& ranking : tables.all<Activity_QiangRow>()) {
        const bool first = ranking.Activity_ID == FIRST_RANKING;
        addScores(rows, ranking.Activity_ID, first ? DRIZZLE : BUTTON, first ? 300 : 500);
    }
    return tableOf(rows);
});

const Maker scoresAcrossServers("Activity_KF_Qiang_Jifen", [](const Tables&) {
    std::vector<Activity_Qiang_JifenRow> rows;
    addScores(rows, 2350001, BUTTON, 300);
    return tableOf(rows);
});

/// The first three win the pet on the poster.
const Maker places("Activity_Qiang_Paiming", [](const Tables& tables) {
    constexpr int BANDS = 6, PODIUM = 3, LAST_PLACE = 10;
    // By band, not by place. Band 4 gives more than band 3, 150 against 100, but of the small
    // fragment instead of the pet's.
    constexpr int FRAGMENTS[BANDS] = {500, 300, 100, 150, 100, 80};
    constexpr int THOUSANDS[BANDS] = {2000, 1500, 1000, 800, 500, 300};
    std::vector<Activity_Qiang_PaimingRow> rows;
    for (const Activity_QiangRow& ranking : tables.all<Activity_QiangRow>())
        for (int place = 1; place <= BANDS; ++place) {
            const int64_t small = ranking.Activity_ID == FIRST_RANKING ? DRIZZLE : BUTTON;
            // Show_Hero must not be empty, as its last entry names the pet for bands 1 to 3.
            const int64_t fragment =
                place <= PODIUM ? petFragment(ranking.Show_Hero.back().id) : small;
            // Bands 1 to 5 are single places, and band 6 runs from place 6 to LAST_PLACE with 80
            // fragments and 300,000 coins.
            rows.push_back(
                {int(rows.size()) + 1,
                 ranking.Activity_ID,
                 place,
                 place < BANDS ? place : LAST_PLACE,
                 {{fragment, FRAGMENTS[place - 1]}, {COINS, 1'000 * THOUSANDS[place - 1]}}});
        }
    return tableOf(rows);
});

}  // namespace
