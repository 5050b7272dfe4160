#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::tower {

/// What a floor offers. However it is closed, the rest of the offer is given up and the climb goes
/// on.
class RewardDialog : public Controller {
protected:
    void viewDidLoad() override;
    bool leavingCosts() const override { return true; }
    void leave();
};

}  // namespace game::tower
