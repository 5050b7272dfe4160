// The levels of the achievement hall, the price of coins and the gifts for VIPs.
#include <algorithm>

#include "app/config/store/DailyPurchases.h"
#include "app/config/store/VIP.h"
#include "app/config/town/Ach_Project.h"
#include "tools/tables/Rows.h"
#include "tools/tables/goods/Goods.h"

using game::Tables;

namespace {

const Maker achievementLevels(game::Ach_ProjectRow::TABLE, [](const Tables&) {
    constexpr int TOP = 45;
    TableText text({"Level", "Next_Exp", "HP", "Patk", "Matk", "Pdef", "Mdef", "Hit", "Crit",
                    "Dodge", "SP", "Spre"});
    for (int level = 0; level <= TOP; ++level)
        text.row(level, level < TOP ? 100 * (level + 1) : 0, 750 * level, 50 * level, 50 * level,
                 25 * level, 25 * level, 0, 5 * level, 0, 0, 0);
    return text;
});

/// The first purchases of a day are cheap; each block of four after them is a little dearer.
int coinPrice(int purchase) {
    if (purchase <= 2) return 10;
    if (purchase <= 7) return 20;
    return std::min(200, 40 + 20 * ((purchase - 8) / 4));
}

const Maker coins(game::Buy_MoneyRow::TABLE, [](const Tables&) {
    constexpr int MOST = 160;  // purchases of the highest VIP level
    TableText text({"Times", "Cost", "Min", "Max"});
    for (int purchase = 1; purchase <= MOST; ++purchase)
        text.row(purchase, coinPrice(purchase), 25000, 26000);
    return text;
});

constexpr int TOP_VIP = 15;

game::VIP_GIFTRow vipGift(int level, int price) {
    return {level, level, {game::THREAD, 5 * level}, price};
}

const Maker vipLevelGifts("VIP_GIFT", [](const Tables&) {
    std::vector<game::VIP_GIFTRow> rows;
    for (int level = 1; level <= TOP_VIP; ++level) rows.push_back(vipGift(level, 0));
    return tableOf(rows);
});

const Maker vipShop("VIP_Shop", [](const Tables&) {
    std::vector<game::VIP_ShopRow> rows;
    for (int level = 1; level <= TOP_VIP; ++level) rows.push_back({vipGift(level, 300), 1});
    return tableOf(rows);
});

}  // namespace
