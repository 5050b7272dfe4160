#pragma once

#include "app/extension/mvc/PopupBaseView.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/module/heroes/character/foster/GrowthPanel.h"

namespace game::character {

/// A pet's levels, paid from the pool of experience that all pets share.
class LvlUpUIController : public GrowthPanel {
public:
    explicit LvlUpUIController(Controller& host);

    Controller::GuideButton getGuideButton(std::string_view name) override;

private:
    void fill() override;
    void showPet();
    void showPool();

    LevelPlan plan(int levels) const;
    /// False when a hold should end.
    bool buyLevels(int levels);
    void grown(const CharacterRecord& before);
    void fillBar();

    int barFills_ = 0;  ///< one for each request
    std::optional<double> barPercent_;
};

/// Experience for the pool, for diamonds.
class LvlUpBuyItem : public PopupBaseView {
    void init() override;
};

}  // namespace game::character
