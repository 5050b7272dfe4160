#pragma once

#include <vector>

#include "app/events/StoreEvents.h"
#include "app/model/TimeData.h"

namespace game {

/// A shop that comes for a while, whose goods open with the money that the player spends meanwhile.
class MysteryShop {
public:
    struct Offer {
        bool flag = false;  ///< open
        bool get = false;   ///< taken
    };
    struct Data {
        ServerTime stop_time;
        int64_t good_id = 0;  ///< unused
        std::vector<Offer> item_list;
        int64_t total_recharge = 0;
    };

    Data data;

    bool isActive() const;
    /// Posts MYSTERYSHOP_ACTIVE_CHANGE when the shop has come or gone since the last call.
    void checkEvent();
    void setEndTime(ServerTime time);
    /// Whether the town should open the screen "MysteryShop" by itself: true once for each visit.
    bool takeShow();

private:
    bool active_ = false;
    bool showed_ = false;
};

}  // namespace game
