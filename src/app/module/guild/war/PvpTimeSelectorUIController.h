#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::guild {

/// At which of the three opening times the guild defends next.
class PvpTimeSelectorUIController : public Controller {
    void viewDidLoad() override;
    void init() override;

    void select(int index);
    void chooseCell(int index);

    int selected_ = 0;
};

}  // namespace game::guild
