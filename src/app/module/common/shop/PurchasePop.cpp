/*
 * Limits a purchase to what the player can pay and the shop still has, and keeps the shown cost in
 * step with the chosen amount. viewDidLoad finds the stepper, so it has to run before offer;
 * showing the cost and buying are left to the subclass.
 */
#include "app/module/common/shop/PurchasePop.h"

#include "app/Registry.h"
#include "app/module/common/goods/AmountStepper.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/tips/ItemTips.h"
#include "app/services/goods/Purse.h"
#include "engine/text/Label.h"

namespace game::common {

using namespace engine;

namespace {

/// The most purchases that the player can pay.
int64_t mostPayable(const std::vector<ItemCount>& price) {
    constexpr int64_t IF_FREE = 99;
    std::optional<int64_t> most;
    for (const ItemCount& part : price) {
        // Holding 25 at a price of 10 allows 2 purchases. A count of 0 is raised to 1 to avoid
        // dividing by zero.
        const int64_t payable = held(part.id) / std::max<int64_t>(part.count, 1);
        // The scarcest part decides: 2 and 5 give 2.
        most = std::min(most.value_or(payable), payable);
    }
    return most.value_or(IF_FREE);
}

}  // namespace

void PurchasePop::viewDidLoad() {
    amount_ = &stepperIn(view().get("stepper"));
    amount_->onChange = [this] { countUp(); };
    view().click("btn_buy", [this] { buy(amount_->amount()); });
}

void PurchasePop::offer(const ItemCount& good, std::vector<ItemCount> price,
                        std::optional<int64_t> left) {
    itemIconIn(view().get("icon"), {.data = iconOf(good)});
    view().get<Label>("name").setText(itemName(good.id));
    view().get<Label>("count").setText(ixo.text("common.times_sign") +
                                       std::to_string(held(good.id)));
    view().get<Label>("description").setText(itemDescription(good.id));
    price_ = std::move(price);
    const int64_t payable = mostPayable(price_);
    // If 7 can be paid and 3 are left, the limit is 3; without `left` it is 7.
    amount_->setRange(std::min(payable, left.value_or(payable)), 1);
    countUp();
}

void PurchasePop::countUp() {
    // A copy, so that price_ stays the price of one.
    std::vector<ItemCount> total = price_;
    for (ItemCount& part : total) part.count *= amount_->amount();
    showCost(total);
}

}  // namespace game::common
