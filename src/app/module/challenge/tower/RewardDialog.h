#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::tower {

/// What a floor offers. However it is closed, the rest of the offer is given up and the climb goes
/// on.
class RewardDialog : public Controller {
public:
    bool popSelfBySystem() override;

protected:
    void viewDidLoad() override;
};

}  // namespace game::tower
