#pragma once

#include "app/manager/connection/CenterRequests.h"
#include "app/module/town/main/purchase/DailyPurchasePop.h"

namespace game::town {

/// Coins for diamonds, once or ten times.
class MainBuyCoinController : public DailyPurchasePop {
private:
    void viewDidLoad() override;
    void redraw() override;
    void buy(requests::CoinPurchase purchase, int times);
};

/// What a purchase of coins has brought.
class MainCoinResultController : public Controller {
private:
    void viewDidLoad() override;
};

}  // namespace game::town
