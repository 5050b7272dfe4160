#pragma once

#include "app/module/town/main/purchase/DailyPurchasePop.h"

namespace game::town {

/// Stamina for diamonds, as many times at once as are left today.
class MainBuyPowerController : public DailyPurchasePop {
private:
    void viewDidLoad() override;
    void init() override { select(1); }
    void redraw() override;
    void select(int count);
    void buy();

    int count_ = 1;
};

}  // namespace game::town
