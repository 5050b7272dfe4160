#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::activity {

/// A few pictures for a player who comes back; each tap brings the next.
class ActivityWelcomeController : public Controller {
    void viewDidLoad() override;
    void next();

    size_t position_ = 0;
};

}  // namespace game::activity
