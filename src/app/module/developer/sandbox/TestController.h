#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::developer {

/// A sandbox in which developers try dialogs, toasts, timelines and the layers.
class TestController : public Controller {
private:
    void viewDidLoad() override;
    void addWidgets();
    void blur();
    void animate();
};

}  // namespace game::developer
