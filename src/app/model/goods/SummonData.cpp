#include "app/model/goods/SummonData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "proto/activity.pb.h"

namespace game {

namespace {

using enum SummonKind;

/// What the kinds of draws differ in.
struct Draw {
    SummonData::Price price;
    OneOrTen<int> exp;
    OneOrTen<int> discount;  ///< how an activity calls them, 0 where it never makes them cheaper
    ServerTime SummonRecord::*nextFree = nullptr;
    int SummonRecord::*paid = nullptr;  ///< single draws, like the next
    int SummonRecord::*free = nullptr;
    int64_t Const::*points = nullptr;
    Jifen_ShopRow::Shop shop = {};
};

const Draw DRAWS[] = {
    {.price = {ITEM_COIN_ID, {20000, 180000}},
     .exp = {300, 3000},
     .nextFree = &SummonRecord::next_orun_time,
     .paid = &SummonRecord::orun1_num,
     .free = &SummonRecord::orun_free_num},
    {.price = {ITEM_DIAMOND_ID, {220, 1980}},
     .exp = {3000, 30000},
     .discount = {4, 1},
     .nextFree = &SummonRecord::next_diamond_time,
     .paid = &SummonRecord::diamond1_num,
     .free = &SummonRecord::diamond1_free_num,
     .points = &Const::JIFEN_SHOP_PET_COST_ITEM,
     .shop = Jifen_ShopRow::PETS},
    {.price = {ITEM_DIAMOND_ID, {100, 980}}},
    {.price = {ITEM_DIAMOND_ID, {100, 980}},
     .exp = {1000, 10000},
     .discount = {6, 3},
     .nextFree = &SummonRecord::next_card1_time,
     .paid = &SummonRecord::card1_num,
     .free = &SummonRecord::card1_free_num,
     .points = &Const::JIFEN_SHOP_CARD_COST_ITEM,
     .shop = Jifen_ShopRow::CARDS},
    {.price = {ITEM_DIAMOND_ID, {80, 750}},
     .exp = {1000, 10000},
     .discount = {5, 2},
     .nextFree = &SummonRecord::next_equip1_time,
     .points = &Const::JIFEN_SHOP_EQUIP_COST_ITEM,
     .shop = Jifen_ShopRow::EQUIPMENT},
};

const Draw& drawOf(SummonKind kind) { return DRAWS[int(kind) - 1]; }

std::optional<int> percentOf(const pb::ActivityConf::Discount& discounts, int type) {
    if (type == 0) return {};
    for (const auto& cell : discounts.discountcells())
        if (cell.type() == type) return int(cell.discount());
    return {};
}

}  // namespace

void SummonData::sync(const SummonRecord& record) {
    data = record;
    ixo.evt->post(FREE_DRAWS_CHANGED);
}

void SummonData::freeDueDraws() {
    const auto due = [this](const Draw& draw) {
        if (!data || !draw.nextFree) return false;
        const ServerTime next = *data.*draw.nextFree;
        return next && ixo.time->toLocal(next) <= ixo.time->nowtime();
    };
    if (std::ranges::none_of(DRAWS, due)) return;
    for (const Draw& draw : DRAWS)
        if (due(draw)) *data.*draw.nextFree = {};
    ixo.evt->post(FREE_DRAWS_CHANGED);
}

SummonData::Price SummonData::getPrice(SummonKind kind) { return drawOf(kind).price; }
OneOrTen<int> SummonData::getExp(SummonKind kind) { return drawOf(kind).exp; }
int SummonData::getChouId(SummonKind kind, bool single) { return 2 * int(kind) - (single ? 1 : 0); }

std::optional<SummonData::ScoreShop> SummonData::getScoreShop(const Tables& tables,
                                                              SummonKind kind) {
    const Draw& draw = drawOf(kind);
    if (!draw.points) return {};
    return ScoreShop{tables.constants().*draw.points, draw.shop};
}

std::optional<SummonKind> SummonData::getKindOfShop(int type) {
    for (const Draw& draw : DRAWS)
        if (draw.points && draw.shop == type) return SummonKind(&draw - DRAWS + 1);
    return {};
}

bool SummonData::checkFree(SummonKind kind) const {
    const auto nextFree = drawOf(kind).nextFree;
    if (!data || !nextFree) return false;
    if (kind != Summon_Orun) return !(*data.*nextFree);
    return data->today_orun_free_num < SummonOrun1FreePreDayTimes && !checkWaitFree(kind);
}

bool SummonData::checkWaitFree(SummonKind kind) const {
    return kind == Summon_Orun && data && data->today_orun_free_num < SummonOrun1FreePreDayTimes &&
           ixo.time->nowtime() < ixo.time->toLocal(data->next_orun_time);
}

LocalTime SummonData::getWaitFreeTime(SummonKind kind) const {
    return checkWaitFree(kind) ? ixo.time->toLocal(data->next_orun_time) : LocalTime();
}

std::optional<int> SummonData::getSpecialTimes(SummonKind kind) const {
    const Draw& draw = drawOf(kind);
    if (!data || !draw.paid) return {};
    const int64_t made = int64_t(*data.*draw.paid) + *data.*draw.free;
    return 9 - int(made % 10);
}

bool SummonData::checkEggRedPoint() const {
    return checkFree(Summon_Orun) || checkFree(Summon_Diamond);
}
bool SummonData::checkBoxRedPoint() const {
    return checkFree(Summon_Card) || checkFree(Summon_Equip);
}

const Activity* SummonData::getDiscountConfigValid() const {
    for (const Activity& activity : ixo.user->activity.current)
        if (activityKind(activity.id) == activity_kind::SUMMON_DISCOUNT &&
            ixo.time->nowtime() < activity.endtime)
            return &activity;
    return nullptr;
}

SummonData::Discount SummonData::getDiscountData(const pb::ActivityConf::Discount& activity,
                                                 SummonKind kind) {
    const OneOrTen<int> types = drawOf(kind).discount;
    return {percentOf(activity, types.one), percentOf(activity, types.ten)};
}

SummonData::Discount SummonData::getDiscount(SummonKind kind) const {
    const Activity* activity = getDiscountConfigValid();
    if (!activity) return {};
    return getDiscountData(activity->message->reward_config().discount_conf(), kind);
}

SummonData::Offer SummonData::getPaidOffer(SummonKind kind, bool single, const Discount& discount) {
    const Price price = getPrice(kind);
    Offer offer{price.currency, price.count.of(single)};
    if (const auto percent = discount.of(single); percent && kind >= Summon_Card)
        offer.discounted = offer.price * *percent / 100;
    return offer;
}

SummonData::Offer SummonData::getOffer(SummonKind kind, bool single) const {
    Offer offer = getPaidOffer(kind, single, getDiscount(kind));
    offer.free = single && checkFree(kind);
    if (offer.free) offer.discounted.reset();
    return offer;
}

}  // namespace game
