#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::activity {

/// What a gift box of the cash shop holds, and the button that buys it if the server allows.
class ActCashShopPop : public PopupBaseView {
    void init() override;
    void buy(int64_t product);
};

}  // namespace game::activity
