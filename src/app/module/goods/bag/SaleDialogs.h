#pragma once

#include "app/extension/mvc/PopupBaseView.h"
#include "app/module/common/goods/AmountStepper.h"
#include "app/module/goods/bag/Options.h"

namespace game::bag {

/// Asks how many to sell or use, again and again until none is left.
class BagSaleAdjustUIController : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;

    bool inUseMode() const { return arguments(BAG_SALE_ADJUST).type == SaleAdjustOptions::USE; }
    void redraw();
    void showPrice();
    void command();

    BagEntry left_;
    common::AmountStepper* amount_ = nullptr;
};

/// Offers to sell all valuables at once.
class BagSaleValuableUIController : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;
};

}  // namespace game::bag
