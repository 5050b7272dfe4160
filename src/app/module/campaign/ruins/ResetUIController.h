#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::campaign {

/// Asks whether the day's fights on a ruin's stage shall be bought anew.
class ResetUIController : public Controller {
    void viewDidLoad() override;
    void init() override;

    int cost() const;
    void answer(bool confirmed);
};

/// Says that no reset is left today, and leads to the VIP levels that bring more.
class NoResetUIController : public Controller {
    void viewDidLoad() override;
};

}  // namespace game::campaign
