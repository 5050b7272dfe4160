#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of purchases, VIP rewards and the mystery shop.
namespace game {

struct RechargeRow;
struct ResourceSummary;

/// A purchase for money is over; both are null when nothing was delivered.
struct RechargeResult {
    const ResourceSummary* result = nullptr;
    const RechargeRow* recharge = nullptr;
};
inline constexpr Event<RechargeResult> RECHARGE_NOTIFY{"recharge.notify"};

/// The reward of a VIP level was taken.
inline constexpr Event<> UPDATE_VIP_REWARD{"update.vip.reward"};

inline constexpr Event<> MYSTERYSHOP_ACTIVE_CHANGE{"mysteryshop_active_change",
                                                   channel::MYSTERYSHOP};

}  // namespace game
