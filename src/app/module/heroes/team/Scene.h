#pragma once

#include "app/manager/SubController.h"

namespace game::team {

/// The formation screen, as a mode's `onBattle` hook directs it.
class Scene : public SubController {
public:
    using SubController::SubController;

    /// Enters the battle with the line-up; does nothing once the screen has closed.
    virtual void startBattle() = 0;
};

}  // namespace game::team
