#pragma once

#include <cstdint>

#include "app/config/store/Recharge.h"
#include "app/events/EventManager.h"
#include "app/events/StoreEvents.h"
#include "engine/scene/Timers.h"

namespace game {

/// Purchases for money. What was bought comes later, with RECHARGE_NOTIFY.
class PayService {
public:
    PayService();

    /// Buys a product of the store: through the edition's publisher, or in the game's own edition
    /// straight from the game server.
    void pay(int64_t product);
    /// The payment under way is over, or was given up: the next may begin.
    void endPayment();
    /// What was bought comes over the line to the game server. When that is broken, the player is
    /// asked to connect again.
    static void checkLine();

    /// The store of this phone; everything that isn't Android counts as iOS.
    static StoreSystem store();

private:
    void buy(const RechargeRow& product);

    ListenerSet listeners_;
    engine::TimerSet timers_;
    engine::TimerId payment_;  ///< runs from a publisher's order until its outcome
};

}  // namespace game
