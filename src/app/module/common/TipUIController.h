#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::common {

/// Shows a tip in the middle of the screen, until the player taps beside it.
class TipUIController : public Controller {
protected:
    void viewDidLoad() override;
    void init() override;

private:
    engine::NodePtr tip_;
};

/// The same with a close button, for tips with something to buy: the shop closes it when it is
/// sold.
class BuyUIController : public TipUIController {
    void init() override;
};

}  // namespace game::common
