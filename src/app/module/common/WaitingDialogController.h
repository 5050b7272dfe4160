#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::common {

/// What the player waits for while somebody outside the game is busy; see GameManager::showWaiting.
class WaitingDialogController : public Controller {
    void init() override;
};

}  // namespace game::common
