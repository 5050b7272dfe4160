#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News among the summon screens.
namespace game {

/// A result screen has drawn again.
inline constexpr Event<> SUMMON_CHOU_AGAIN{"summon.chou.again", channel::SUMMON};
/// Something was bought in a score shop.
inline constexpr Event<> SUMMON_SHOP_ONBUY{"summon.shop.onbuy", channel::SUMMON};
/// The discount of the chest in front has begun, changed or ended.
inline constexpr Event<> SUMMON_DISCOUNT_CHANGE{"summon.discount.change", channel::SUMMON};

}  // namespace game
