#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::tower {

/// What a sweep has brought.
class TowerSweepResult : public Controller {
    void viewDidLoad() override;
    void init() override;
};

/// A floor is won: its stars fly in, and each is worth some starstones.
class TowerFightResultUIController : public Controller {
    void viewDidLoad() override;
    void flyIn(int star);
    void backToTower();
};

}  // namespace game::tower
