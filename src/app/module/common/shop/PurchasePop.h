#pragma once

#include "app/config/table/Values.h"
#include "app/extension/mvc/PopupBaseView.h"

namespace game::common {

class AmountStepper;

/// Asks how many of a good to buy, and counts up what they cost. The layout holds the style
/// "purchase" of View/BagUI/styles, a button "btn_buy" and a place for the cost.
class PurchasePop : public PopupBaseView {
protected:
    void viewDidLoad() override;

    /// The price is that of one, and `left` how many the shop still has.
    void offer(const ItemCount& good, std::vector<ItemCount> price,
               std::optional<int64_t> left = {});

    virtual void showCost(const std::vector<ItemCount>& total) = 0;
    virtual void buy(int64_t count) = 0;

private:
    void countUp();

    AmountStepper* amount_ = nullptr;
    std::vector<ItemCount> price_;
};

}  // namespace game::common
