#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::common {

/// A notice that blocks the screen while a payment or the like is pending; see
/// GameManager::showWaiting.
class WaitingDialogController : public Controller {
    void init() override;
};

}  // namespace game::common
