#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game {
struct CharacterRecord;
}

namespace game::character {

/// Celebrates a step of growth under a title of light.
class GrowthResult : public PopupBaseView {
public:
    GuideButton getGuideButton(std::string_view name) override;

protected:
    /// The words are flip-books below EFFECT_PATH.
    void showTitle(const std::vector<std::string>& words);
};

/// A step of quality or a change of job: the hero before and after.
class QualityLvlUpPop : public GrowthResult {
    void init() override;
};

/// A new star, and the skill that it opens.
class StarLvlUpPop : public GrowthResult {
    void init() override;
    void didTransitedIn() override;
    void onExit() override;
};

/// The card of a hero who has awakened.
class AwakeSuccessPop : public GrowthResult {
    void init() override;
};

/// A rebirth: the hero before and after.
class ReincarnatSuccessPop : public GrowthResult {
    void init() override;
    void closeSelf() override { popSelf(); }
    void showSide(const std::string& side, const CharacterRecord& hero, bool leader);
};

}  // namespace game::character
