#pragma once

#include <array>

#include "app/manager/SubController.h"

namespace game::common {
class TabBar;
}

namespace game::smelt {

class Forge;
class SmeltTab;

/// "Smelt": the forge, the two melting pots, and the well at which a pet starts afresh.
class SmeltUIController : public SubController {
public:
    SmeltUIController();

    GuideButton getGuideButton(std::string_view name) override;

protected:
    void viewDidLoad() override;
    void init() override;
    void onLoginSuccess() override;
    void onBtnHelpClick() override;

private:
    void onTabChange(int tab);

    common::TabBar* tabBar_ = nullptr;
    std::array<std::shared_ptr<SmeltTab>, 4> tabs_;
    std::shared_ptr<Forge> forge_;
};

}  // namespace game::smelt
