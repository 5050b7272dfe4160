/*
 * Works out which draws are free, which are cheaper and what the next one costs. The answers come
 * from the record that sync() stores, from the clock and from the running activities; DRAWS tells
 * which fields of the record belong to a kind. Until a record has come, nothing counts as free.
 * Both sync() and freeDueDraws() post FREE_DRAWS_CHANGED after changing the record.
 */
#include "app/model/goods/SummonData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "proto/activity.pb.h"

namespace game {

namespace {

using enum SummonKind;

/// What the record has of a kind.
struct Draws {
    ServerTime SummonRecord::*nextFree = nullptr;
    int SummonRecord::*paid = nullptr;  ///< single draws, like the next
    int SummonRecord::*free = nullptr;
};

// The rows follow the values of SummonKind, which start at 1, so a new kind needs its row at the
// matching place. A null member means that the record has no such field: the third kind has none
// at all, and the fifth has a time but no counts.
constexpr Draws DRAWS[] = {
    {&SummonRecord::next_orun_time, &SummonRecord::orun1_num, &SummonRecord::orun_free_num},
    {&SummonRecord::next_diamond_time, &SummonRecord::diamond1_num,
     &SummonRecord::diamond1_free_num},
    {},
    {&SummonRecord::next_card1_time, &SummonRecord::card1_num, &SummonRecord::card1_free_num},
    {&SummonRecord::next_equip1_time},
};

const Draws& drawsOf(SummonKind kind) { return DRAWS[int(kind) - 1]; }

std::optional<int> percentOf(const pb::ActivityConf::Discount& discounts, int type) {
    // Type 0 stands for a draw that has no discount, so the cells aren't searched.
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
    const auto due = [this](const Draws& draw) {
        if (!data || !draw.nextFree) return false;
        const ServerTime next = *data.*draw.nextFree;
        // A time already taken away is not due again, so later calls find nothing and post
        // nothing.
        return next && ixo.time->toLocal(next) <= ixo.time->nowtime();
    };
    if (std::ranges::none_of(DRAWS, due)) return;
    for (const Draws& draw : DRAWS)
        if (due(draw)) *data.*draw.nextFree = {};
    ixo.evt->post(FREE_DRAWS_CHANGED);
}

bool SummonData::checkFree(SummonKind kind) const {
    const auto nextFree = drawsOf(kind).nextFree;
    if (!data || !nextFree) return false;
    // For the other kinds a missing time means free. A time that has passed still blocks the draw
    // until freeDueDraws() or a new record takes it away.
    if (kind != Summon_Orun) return !(*data.*nextFree);
    // Summon_Orun has a daily limit besides its time, and the time is compared with the clock
    // here, so it needn't be taken away first.
    return data->today_orun_free_num < SummonOrun1FreePreDayTimes && !checkWaitFree(kind);
}

bool SummonData::checkWaitFree(SummonKind kind) const {
    // The server's time is turned into local time before it is compared with the local clock.
    return kind == Summon_Orun && data && data->today_orun_free_num < SummonOrun1FreePreDayTimes &&
           ixo.time->nowtime() < ixo.time->toLocal(data->next_orun_time);
}

LocalTime SummonData::getWaitFreeTime(SummonKind kind) const {
    // Empty when there is nothing to wait for.
    return checkWaitFree(kind) ? ixo.time->toLocal(data->next_orun_time) : LocalTime();
}

std::optional<int> SummonData::getSpecialTimes(SummonKind kind) const {
    const Draws& draw = drawsOf(kind);
    if (!data || !draw.paid) return {};
    // Paid and free draws count together. The first is widened, so that the sum is made in 64
    // bits.
    return drawsToSurePrize(int64_t(*data.*draw.paid) + *data.*draw.free);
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

DrawDiscount SummonData::getDiscountData(const pb::ActivityConf::Discount& activity,
                                         SummonKind kind) {
    const OneOrTen<int> types = discountTypes(kind);
    // The single draw and the ten have types of their own, so one may be cheaper while the other
    // has no discount.
    return {percentOf(activity, types.one), percentOf(activity, types.ten)};
}

DrawDiscount SummonData::getDiscount(SummonKind kind) const {
    const Activity* activity = getDiscountConfigValid();
    if (!activity) return {};
    return getDiscountData(activity->message->reward_config().discount_conf(), kind);
}

SummonOffer SummonData::getOffer(SummonKind kind, bool single) const {
    SummonOffer offer = getPaidOffer(kind, single, getDiscount(kind));
    // A free draw is a single one, so an offer of ten keeps its price even while a draw is free.
    // The discounted price goes away when the draw costs nothing.
    offer.free = single && checkFree(kind);
    if (offer.free) offer.discounted.reset();
    return offer;
}

}  // namespace game
