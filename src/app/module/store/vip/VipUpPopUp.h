#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::vip {

/// Congratulates the player on a new VIP level, and tells what it allows.
class VipUpPopUp : public Controller {
    void viewDidLoad() override;
    void init() override;
};

}  // namespace game::vip
