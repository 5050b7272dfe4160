#pragma once

#include "app/extension/mvc/Controller.h"

/// The call-outs below a currency that the player holds a finger on.
namespace game::common {

/// Stamina bought today, and the time until the next point and the next gift.
class PhyPowerTipController : public Controller {
    void viewDidLoad() override;
    void updateInfo();
};

/// The coins, to the last one.
class OrunTipController : public Controller {
    void viewDidLoad() override;
};

/// The diamonds, to the last one.
class DiamondTipController : public Controller {
    void viewDidLoad() override;
};

}  // namespace game::common
