#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/module/arena/pvp/Options.h"

namespace game::pvp {

/// A special robot, beaten, hands over what the fight has won. There is no other way out.
class PvpOnlineController : public Controller {
    void viewDidLoad() override;
    void init() override;
};

}  // namespace game::pvp
