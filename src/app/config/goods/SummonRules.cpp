/*
 * Works out what draws cost and bring from one constant list with an entry for each kind, which
 * the getters reach through drawOf. A paid offer joins the list price with a discount percent that
 * the caller passes in. Score items and the current summon row are read from the tables handed
 * over, so no state is kept here.
 */
#include "app/config/goods/SummonRules.h"

#include "app/config/Const.h"
#include "app/config/TimeSpans.h"
#include "app/config/goods/ItemIds.h"

namespace game {

namespace {

/// What the kinds of draws differ in.
struct Draw {
    SummonPrice price;
    OneOrTen<int> exp;
    OneOrTen<int> discount;
    int64_t freePause = 0;
    // Null marks a kind without a score shop; otherwise it tells which constant to read from the
    // tables at the time of the call.
    int64_t Const::*points = nullptr;
    Jifen_ShopRow::Shop shop = {};
};

// The order must follow SummonKind, since the position is the kind minus 1.
const Draw DRAWS[] = {
    {.price = {ITEM_COIN_ID, {20000, 180000}}, .exp = {300, 3000}, .freePause = 10 * MINUTE},
    {.price = {ITEM_DIAMOND_ID, {220, 1980}},
     .exp = {3000, 30000},
     .discount = {4, 1},
     .freePause = 2 * DAY,
     .points = &Const::JIFEN_SHOP_PET_COST_ITEM,
     .shop = Jifen_ShopRow::PETS},
    {.price = {ITEM_DIAMOND_ID, {100, 980}}},
    {.price = {ITEM_DIAMOND_ID, {100, 980}},
     .exp = {1000, 10000},
     .discount = {6, 3},
     .freePause = 2 * DAY,
     .points = &Const::JIFEN_SHOP_CARD_COST_ITEM,
     .shop = Jifen_ShopRow::CARDS},
    {.price = {ITEM_DIAMOND_ID, {80, 750}},
     .exp = {1000, 10000},
     .discount = {5, 2},
     .freePause = DAY,
     .points = &Const::JIFEN_SHOP_EQUIP_COST_ITEM,
     .shop = Jifen_ShopRow::EQUIPMENT},
};

const Draw& drawOf(SummonKind kind) { return DRAWS[int(kind) - 1]; }

}  // namespace

SummonPrice getPrice(SummonKind kind) { return drawOf(kind).price; }
OneOrTen<int> getExp(SummonKind kind) { return drawOf(kind).exp; }
// Numbers run in pairs: kind 2 gives 3 for one draw and 4 for ten.
int getChouId(SummonKind kind, bool single) { return 2 * int(kind) - (single ? 1 : 0); }
int64_t freeDrawPause(SummonKind kind) { return drawOf(kind).freePause; }
OneOrTen<int> discountTypes(SummonKind kind) { return drawOf(kind).discount; }

SummonOffer getPaidOffer(SummonKind kind, bool single, const DrawDiscount& discount) {
    const SummonPrice price = getPrice(kind);
    SummonOffer offer{price.currency, price.count.of(single)};
    // Whole-number division drops the fraction: ten equipment draws at 750 with 55 percent cost
    // 412.
    if (const auto percent = discount.of(single); percent && kind >= SummonKind::Summon_Card)
        offer.discounted = offer.price * *percent / 100;
    return offer;
}

std::optional<SummonScoreShop> getScoreShop(const Tables& tables, SummonKind kind) {
    const Draw& draw = drawOf(kind);
    if (!draw.points) return {};
    return SummonScoreShop{tables.constants().*draw.points, draw.shop};
}

// Kinds without points keep a shop of 0, so without the test for points a type of 0 would match
// one of them.
std::optional<SummonKind> getKindOfShop(int type) {
    for (const Draw& draw : DRAWS)
        if (draw.points && draw.shop == type) return SummonKind(&draw - DRAWS + 1);
    return {};
}

const SummonRow* getSummonSaleInfo(const Tables& tables, int kind,
                                   const engine::CalendarTime& now) {
    // Packs the hour like the table's times: 7 o'clock on 5 March 2024 becomes 2024030507.
    const int64_t time = ((now.year * 100LL + now.month) * 100 + now.day) * 100 + now.hour;
    const SummonRow* latest = nullptr;
    // The end hour is excluded, and where times overlap the last matching row of the table wins.
    for (const SummonRow& row : tables.all<SummonRow>())
        if (row.Type == kind && row.Start_Time <= time && time < row.End_Time) latest = &row;
    return latest;
}

}  // namespace game
