#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::common {

/// The player is short of coins or diamonds, and is shown where there are more.
class DiamondAffirmPop : public PopupBaseView {
public:
    /// Where nothing can be bought for money, a toast says what is short.
    static bool allowed(const ScreenArguments& arguments);

private:
    void viewDidLoad() override;
    void init() override;
};

}  // namespace game::common
