#pragma once

#include <cstdint>

#include "app/config/Recharge.h"
#include "app/events/EventManager.h"
#include "engine/scene/Timers.h"

namespace game {

/// Purchases for money. What was bought comes later, with RECHARGE_NOTIFY.
class PayService {
public:
    PayService();

    /// Buys a product of the store: through the edition's publisher, or in the game's own edition
    /// straight from the game server.
    void pay(int64_t product);

    /// The store of this phone; everything that isn't Android counts as iOS.
    static StoreSystem store();

private:
    void buy(const RechargeRow& product);

    ListenerSet listeners_;
    engine::TimerSet timers_;
    bool recharging_ = false;  ///< an order is on its way
};

}  // namespace game
