/*
 * Shows an order with the player's channel balance and passes on what is left to pay. init()
 * computes the amount, confirm() hands it to the caller's callback, and onExit() ends the payment
 * if nothing was confirmed.
 */
#include "app/module/store/sdk/MarquPayUIController.h"

#include <cmath>

#include "app/Registry.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/module/store/sdk/Options.h"
#include "engine/text/Label.h"

namespace game::sdk {

void MarquPayUIController::viewDidLoad() {
    view().click("btn_confirm", [this] { confirm(); });
    view().click("btn_cancel", [this] { close(); });
}

void MarquPayUIController::init() {
    const MarquPayOptions& pay = arguments(MARQU_PAY);
    // Tenths become whole units, rounded down: money 57 gives 5, so a price of 12 leaves 7 due,
    // and a price of 3 leaves 0.
    const double balance = std::floor(pay.money / 10);
    due_ = std::max(pay.amount - balance, 0.0);
    confirmed_ = false;
    const auto say = [this](const char* label, const std::string& text) {
        view().get<engine::Label>(label).setText(text);
    };
    say("orderText", pay.order);
    say("nameText", pay.name);
    say("priceText", formatText("{1}", pay.amount) + ixo.text("sdk.price_unit"));
    say("moneyText", formatText("{1}", balance) + ixo.text("sdk.balance_unit"));
    say("payText", ixo.text("sdk.left_to_pay", due_));
}

void MarquPayUIController::onExit() {
    if (!confirmed_) ixo.center->payments.endPayment();
}

void MarquPayUIController::confirm() {
    const auto pay = arguments(MARQU_PAY).pay_callback;
    // The flag lets only the first press pay, and keeps onExit() from ending a payment that goes
    // on.
    if (!pay || std::exchange(confirmed_, true)) return;
    pay(due_);
    close();
}

}  // namespace game::sdk
