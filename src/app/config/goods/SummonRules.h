#pragma once

#include <optional>

#include "app/config/goods/Jifen_Shop.h"
#include "app/config/goods/Summon.h"
#include "app/config/table/Tables.h"
#include "engine/base/Calendar.h"

/// The draws of pets, cards and equipment: what they cost and bring, and how often one is free.
/// What can be drawn, and how likely, is in the tables Summon and Lottery.
namespace game {

enum class SummonKind {
    Summon_Orun = 1,  ///< for coins
    Summon_Diamond,
    Summon_SPECIAL,
    Summon_Card,
    Summon_Equip,
};

/// What one draw and ten draws have.
template <class T>
struct OneOrTen {
    T one{};
    T ten{};
    const T& of(bool single) const { return single ? one : ten; }
    bool operator==(const OneOrTen&) const = default;
};

struct SummonPrice {
    int64_t currency = 0;
    OneOrTen<int> count;
};
SummonPrice getPrice(SummonKind kind);
/// The pet experience that comes with it.
OneOrTen<int> getExp(SummonKind kind);
/// How the server calls a draw.
int getChouId(SummonKind kind, bool single);

/// Every tenth draw of a pool is a sure prize: how many come before it, after so many.
constexpr int drawsToSurePrize(int64_t made) { return 9 - int(made % 10); }

/// Seconds from a free draw to the next; 0 for a kind that is never free.
int64_t freeDrawPause(SummonKind kind);
/// Free draws for coins.
inline constexpr int SummonOrun1FreePreDayTimes = 5;

/// Percent of the price to pay while an activity makes draws cheaper.
using DrawDiscount = OneOrTen<std::optional<int>>;
/// How such an activity calls them, 0 where it never makes them cheaper.
OneOrTen<int> discountTypes(SummonKind kind);

/// What one draw or ten cost.
struct SummonOffer {
    int64_t currency = 0;
    int64_t price = 0;
    std::optional<int64_t> discounted = {};
    bool free = false;
    int64_t cost() const { return free ? 0 : discounted.value_or(price); }
};
/// Only cards and equipment get cheaper.
SummonOffer getPaidOffer(SummonKind kind, bool single, const DrawDiscount& discount);

/// Draws also give points, and a shop takes them.
struct SummonScoreShop {
    int64_t item = 0;  ///< the points
    Jifen_ShopRow::Shop type = {};
};
std::optional<SummonScoreShop> getScoreShop(const Tables& tables, SummonKind kind);
/// Whose points the shop of a type takes; none for an unknown type.
std::optional<SummonKind> getKindOfShop(int type);

/// What the summon of a kind can bring at a time, mostly `ixo.time->calendar()`; null while it
/// isn't told.
const SummonRow* getSummonSaleInfo(const Tables& tables, int kind, const engine::CalendarTime& now);

}  // namespace game
