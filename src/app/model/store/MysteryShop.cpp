/*
 * Decides whether the shop is there and tells listeners when that changes. Time passes without a
 * call, so checkEvent must be run again and again to notice the end.
 */
#include "app/model/store/MysteryShop.h"

#include <algorithm>
#include <utility>

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/StoreEvents.h"

namespace game {

bool MysteryShop::isActive() const {
    const auto& offers = data.item_list;
    // No offers counts as something left, since setEndTime can open a shop whose list is still
    // empty.
    const bool left = offers.empty() || std::any_of(offers.begin(), offers.end(),
                                                    [](const Offer& offer) { return !offer.get; });
    return data.stop_time && ixo.time->nowtime() < ixo.time->toLocal(data.stop_time) && left;
}

void MysteryShop::checkEvent() {
    if (isActive() == active_) return;
    active_ = !active_;
    if (!active_) showed_ = false;
    ixo.evt->post(MYSTERYSHOP_ACTIVE_CHANGE);
}

void MysteryShop::setEndTime(ServerTime time) {
    // A new offer must not inherit the claims of one that is over.
    const bool over = data.stop_time && ixo.time->nowtime() >= ixo.time->toLocal(data.stop_time);
    // The same end time sent again keeps the claims, and so does a new one while the shop is still
    // open.
    if (over && time != data.stop_time) data = {};
    data.stop_time = time;
    checkEvent();
}

// The mark is set only while the shop is active, so asking too early doesn't use up the visit.
bool MysteryShop::takeShow() { return isActive() && !std::exchange(showed_, true); }

}  // namespace game
