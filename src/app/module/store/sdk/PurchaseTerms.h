#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::sdk {

/// The terms of withdrawal, to which Korean players agree before each purchase.
class KrBuyController : public Controller {
    void viewDidLoad() override;
    void answer(bool agreed);
};

}  // namespace game::sdk
