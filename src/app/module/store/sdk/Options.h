#pragma once

#include <functional>
#include <string>

#include "app/extension/mvc/Screen.h"

/// The screens of the channels' payments.
namespace game::sdk {

struct PayAgreeOptions {
    std::function<void(bool agreed)> callback;
};
/// The terms that some countries want to be read before each purchase.
inline constexpr Screen<PayAgreeOptions> PAY_AGREE{"PayAgree"};

struct MarquPayOptions {
    std::string order;
    std::string name;   ///< of the product
    double amount = 0;  ///< its price
    double money = 0;   ///< the player's balance at the channel, in tenths of the price's unit
    std::function<void(double due)> pay_callback;
};
/// Asks whether to buy, and shows what the balance leaves to be paid.
inline constexpr Screen<MarquPayOptions> MARQU_PAY{"MarquPay"};

}  // namespace game::sdk
