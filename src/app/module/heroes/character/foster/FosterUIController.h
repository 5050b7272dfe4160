/*
 * Declares the leader's foster screen, where the base drives tabs and panels and calls the
 * overrides here for whatever concerns him alone.
 */
#pragma once

#include "app/model/heroes/CharacterRecord.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/character/foster/FosterScreen.h"

namespace game::character {

/// The screen on which the leader grows, beside his card.
class FosterUIController : public FosterScreen {
public:
    FosterUIController();

    GuideButton getGuideButton(std::string_view name) override;

private:
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onBtnCloseClick() override;

    int64_t rid() const override { return LEADER; }
    void showFrame() override;
    bool hasDot(Growth growth) const override;

    void showCard();
    void playRebirth();
    void hideRebirth();

    // Where closing leads: set by init(), and back to the default after a job change on the
    // default tab.
    FosterOptions::Return closeTp_ = {};
};

}  // namespace game::character
