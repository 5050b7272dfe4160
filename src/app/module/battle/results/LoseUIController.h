#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::battle {

/// A defeat, and three ways to grow stronger.
class LoseUIController : public Controller {
private:
    void viewDidLoad() override;
    void init() override;
};

}  // namespace game::battle
