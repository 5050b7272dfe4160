#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::story {

/// Asks whether the player really wants the job that he is looking at.
class JobConfirmUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void answer(bool confirmed);
};

}  // namespace game::story
