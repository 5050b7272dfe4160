#pragma once

#include "app/module/heroes/character/foster/GrowthPanel.h"

namespace game::character {

/// The rebirth: its conditions until the hero has been reborn, and from then on its skills.
class ReincarnatUIController : public GrowthPanel {
public:
    explicit ReincarnatUIController(Controller& host) : GrowthPanel({}, host) {}

    void hidden() override {
        if (page_) page_->hidden();
    }
    bool followsMoney() const override { return !page_ || page_->followsMoney(); }

private:
    void fill() override;

    std::shared_ptr<GrowthPanel> page_;
    bool reborn_ = false;  ///< which page that is
};

}  // namespace game::character
