#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::common {

/// What a chest holds, and the button that claims it.
class ChestUIController : public Controller {
public:
    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;
    void claim();
};

}  // namespace game::common
