#pragma once

#include "app/module/heroes/character/foster/GrowthPanel.h"

namespace engine {
class PageView;
}

namespace game::character {

/// A hero's talent tree, in pages of three lines of three.
class TalentUIController : public GrowthPanel {
public:
    explicit TalentUIController(Controller& host);

    void hidden() override;
    bool followsMoney() const override { return false; }
    Controller::GuideButton getGuideButton(std::string_view name) override;

private:
    void fill() override;
    void showArrows();
    /// From 1.
    void fillPage(int page);

    engine::PageView& book_;
    std::vector<View*> pages_;
};

}  // namespace game::character
