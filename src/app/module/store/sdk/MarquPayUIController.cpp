#include "app/module/store/sdk/MarquPayUIController.h"

#include <cmath>

#include "app/Registry.h"
#include "app/manager/center/CenterNotify.h"
#include "app/module/store/sdk/Options.h"
#include "engine/draw/Label.h"

namespace game::sdk {

namespace {

constexpr int64_t PRICE_UNIT = 204, BALANCE_UNIT = 205, LEFT_TO_PAY = 206;

}  // namespace

void MarquPayUIController::viewDidLoad() {
    view().click("btn_confirm", [this] { confirm(); });
    view().click("btn_cancel", [this] { close(); });
}

void MarquPayUIController::init() {
    const MarquPayOptions& pay = arguments(MARQU_PAY);
    const double balance = std::floor(pay.money / 10);
    due_ = std::max(pay.amount - balance, 0.0);
    confirmed_ = false;
    const auto say = [this](const char* label, const std::string& text) {
        view().get<engine::Label>(label).setText(text);
    };
    say("orderText", pay.order);
    say("nameText", pay.name);
    say("priceText", formatText("{1}", pay.amount) + ixo.string(PRICE_UNIT));
    say("moneyText", formatText("{1}", balance) + ixo.string(BALANCE_UNIT));
    say("payText", formatText(ixo.string(LEFT_TO_PAY), due_));
}

void MarquPayUIController::onExit() {
    if (!confirmed_) ixo.center->payments.endPayment();
}

void MarquPayUIController::confirm() {
    const auto pay = arguments(MARQU_PAY).pay_callback;
    if (!pay || std::exchange(confirmed_, true)) return;
    pay(due_);
    close();
}

}  // namespace game::sdk
