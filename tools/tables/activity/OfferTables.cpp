// What the activities' shops sell, what is doubled or cheaper meanwhile, and the mascot's visits.
#include <algorithm>

#include "app/config/activity/ActivityExchange.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/activity/ActivityRewards.h"
#include "app/config/goods/DropRules.h"
#include "app/config/store/Recharge.h"
#include "tools/tables/Rows.h"
#include "tools/tables/goods/Goods.h"

using namespace game;

namespace {

// Builds the tables of shops, gift boxes, doubled gains, discounts and visits, each in its own
// Maker. Some lambdas use only constants; others walk or look up rows of further tables through
// their argument and need those rows to be there. Cash_Shop and Activity_Cashshop are tied
// together: the second refers to the first's row ids by counting the same products in the same
// order. Elsewhere too, ids and rewards often follow from a row's position, so inserting an entry
// shifts what comes after it.
const Maker vipGifts("Activity_VipGift", [](const Tables&) {
    // The position is the VIP level, from 0 to 15, so the list must not be sorted by price: level
    // 5 costs 2000 and level 6 costs 1000.
    constexpr int PRICES[] = {30,   100,  150,  250,  500,  2000, 1000, 2000,
                              3000, 3500, 4000, 5000, 6000, 7000, 8000, 10000};
    std::vector<Activity_VipGiftRow> rows;
    for (const int price : PRICES) {
        // Read before the row is added, so it is the level of the row being built.
        const int vip = int(rows.size());
        Goods goods = {{COINS, 300'000 + 100'000 * vip},
                       {WHETSTONE, 100 + 20 * vip},
                       {THREAD, 100 + 20 * vip}};
        if (vip >= 3) goods.push_back({CRATE, 10 * vip});
        // Follows the price, not the level: 2000 gives 10 at level 5, and 1000 gives 5 at level 6.
        if (vip >= 5) goods.push_back({SPARK, price / 200});
        rows.push_back({vip + 1, 2140001, vip, 1, 3 * price, price, goods});
    }
    return tableOf(rows);
});

/// Each cash shop has a block of gift boxes, cheapest first, and sells the first of each price.
constexpr int CASH_SHOPS = 20;
// Both cash shop tables walk this list, which keeps their box numbers in step. Price classes must
// rise without a gap, because Activity_Cashshop looks for them one after another. Repeated
// products are separate boxes.
std::vector<int64_t> productsOfCashShop(int shop) {
    std::vector<int64_t> products = {67120001, 67120002, 67120003, 67120004, 67130001, 67130002,
                                     67130003, 67140001, 67140002, 67140001, 67140002, 67140001,
                                     67150001, 67150001, 67160001, 67170001};
    if (shop == CASH_SHOPS - 1) products.insert(products.end(), 2, products.back());
    return products;
}
// Dropping the last four digits leaves the class: 67140002 becomes 6714 and then 2. The products
// above give 0 to 5, which is also the range of NAMES.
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
            // Each product needs its row among the recharges, since the result is dereferenced at
            // once.
            const int price = int(tables.find<RechargeRow>(product)->Amount);
            // Varies the extra by shop, by class and after every third box. The first box of shop
            // 1 has index 1 and gets SPARK; the fourth has 1 + 0 + 3 / 3 = 2 and gets VIOLET_ORE.
            // As rows counts the boxes of all shops, a longer block changes the extras of the
            // shops behind it.
            const auto [extra, unitsEach] =
                EXTRAS[size_t(shop + size + rows.size() / 3) % std::size(EXTRAS)];
            // The divisions round down, and coins divide before they multiply: a price of 120
            // gives 2 * 100'000 coins, not 240'000. Icons stop at 3, so the classes from 2 up
            // share one.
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
    // Runs on over all shops, as the ids in Cash_Shop do; restarting it for each shop would point
    // every shop at the first one's boxes.
    int box = 0;
    for (int shop = 1; shop <= CASH_SHOPS; ++shop) {
        rows.push_back({2320000 + shop});
        // Stays valid because rows does not grow again until the next shop.
        std::vector<int>& content = rows.back().Content;
        // The size of content is the class wanted next, so one box of each class gets in, while
        // box also counts those passed over. Shop 1 lists 1, 5, 8, 13, 15 and 16.
        for (const int64_t product : productsOfCashShop(shop))
            if (++box; priceClassOf(product) == int(content.size())) content.push_back(box);
    }
    return tableOf(rows);
});

const Maker mysteryBoxes("Secret_Treasury", [](const Tables& tables) {
    // The names are numbered in the order of BUNDLES, so a new bundle in the middle would shift
    // the names of those after it.
    constexpr int64_t FIRST_NAME = 100010400;
    constexpr std::pair<int, int64_t> BUNDLES[] = {
        {5, 67180001}, {10, 67190001}, {18, 67200001}, {40, 67220001}, {70, 67230001}};
    std::vector<Secret_TreasuryRow> rows;
    // Every sale gets all the bundles at the same prices; only the activity and the lottery item,
    // taken from its summonType, differ.
    for (const Activity_STRow& sale : tables.all<Activity_STRow>()) {
        int sort = 0;
        for (const auto& [boxes, product] : BUNDLES) {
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
            // Raised after the row is built: sorting starts at 1, but the names start at
            // FIRST_NAME itself.
            ++sort;
        }
    }
    return tableOf(rows);
});

/// What a shop sells for its plain and its fine currency.
struct Shelf {
    ItemCount goods;
    // The first two are amounts of the shop's first and second Show_Item; a 0 leaves that currency
    // out of the price.
    int plain, fine, times;
    int confetti = 0;  // which only the mascot drops
};
const std::vector<Shelf> MARKET_DAY = {{{VIOLET_ORE, 1}, 40, 40, 3}, {{SPARK, 1}, 20, 20, 20},
                                       {{164010022, 1}, 0, 10, 5},   {{JOB_CHEST, 1}, 30, 5, 20},
                                       {{CRATE, 10}, 10, 0, 150},    {{WHETSTONE, 10}, 10, 0, 150},
                                       {{THREAD, 10}, 10, 0, 150}};
// ITEM_TALENT_ID has 0 for both currencies and a fourth number, so its price is 3 CONFETTI alone.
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
        // The first item shown decides the whole assortment: FESTIVAL_TICKET brings MARKET_DAY,
        // anything else FESTIVAL. Show_Item needs two entries, as at() throws when one is lacking.
        const bool market = shop.Show_Item.at(0) == FESTIVAL_TICKET;
        for (const Shelf& shelf : market ? MARKET_DAY : FESTIVAL) {
            Goods price = {{shop.Show_Item.at(0), shelf.plain},
                           {shop.Show_Item.at(1), shelf.fine},
                           {CONFETTI, shelf.confetti}};
            // Leaves only what is really asked for: CRATE on MARKET_DAY has 10 plain and 0 fine,
            // so a single part remains.
            std::erase_if(price, [](const ItemCount& part) { return part.count == 0; });
            // On MARKET_DAY the fine currency is thus listed before the plain one.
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
    // The remainder picks the set, so the turn begins at index 5 with {5}, comes to {4} at n = 8
    // and ends at n = 41 with {1, 2}.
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
    // Added after the loop so that it does not disturb the turn. It stands second in the table,
    // and the ids are therefore not in ascending order.
    rows.insert(rows.begin() + 1, {2241001, IN_TURN[1]});
    return tableOf(rows);
});

const Maker mascot("Activity_BeatPumo", [](const Tables&) {
    struct Visit {
        // Each visit takes six indexes in a row, one for each of TIERS. The second visit ends at
        // 227100206, right before the third begins, so a seventh tier would make their indexes
        // collide.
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
    int64_t activity = 2271000;
    for (const Visit& visit : VISITS) {
        // Raised before use, so the visits are 2271001 to 2271004 in the order of VISITS.
        ++activity;
        int tier = 0;
        for (const auto& [damage, count] : TIERS) {
            // The fine item stays at 2 while the others grow: the first tier gives 5 plain and 1
            // CONFETTI, the sixth 20 and 6.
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

}  // namespace
