#pragma once

#include "app/config/heroes/growth/TalentRules.h"
#include "app/extension/mvc/PopupBaseView.h"
#include "app/model/heroes/GrowthPlans.h"

namespace game::character {

/// One talent: what it gives now and next, and the buttons that learn or raise it.
class TalentLvlPop : public PopupBaseView {
public:
    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;
    void onExit() override;

    int level() const;
    void showTalent(std::optional<TalentView> given = {});
    void showEffects(const TalentRow& talent);
    /// One level, or all that can be paid.
    TalentStop obstacle() const;
    void raise(bool all);
    void raised(bool wasLearned);

    TalentPlace place_;
    bool asked_ = false;
};

}  // namespace game::character
