#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::sdk {

/// An order at the channel with a balance: the price, what the balance covers, and what is left.
class MarquPayUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onExit() override;
    void confirm();

    double due_ = 0;
    bool confirmed_ = false;
};

}  // namespace game::sdk
