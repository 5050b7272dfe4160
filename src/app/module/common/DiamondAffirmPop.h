#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::common {

/// The player is short of coins or diamonds, and is shown where there are more.
class DiamondAffirmPop : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;
};

}  // namespace game::common
