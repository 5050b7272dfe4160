#pragma once

#include <functional>

#include "app/extension/mvc/Screen.h"

/// The screens of the channels' payments.
namespace game::sdk {

struct PayAgreeOptions {
    std::function<void(bool agreed)> callback;
};
/// The terms that some countries want to be read before each purchase.
inline constexpr Screen<PayAgreeOptions> PAY_AGREE{"PayAgree"};

}  // namespace game::sdk
