#pragma once

#include "app/components/CoverRotater.h"
#include "app/module/challenge/trials/TrialScreen.h"

namespace game::challenge {

/// The seven devils of the week on a carousel; only today's can be fought.
class DevilTrialsSelectUIController : public TrialScreen {
public:
    DevilTrialsSelectUIController() : TrialScreen({}) {}
    bool guideReady() const override { return TrialScreen::guideReady() && today_ > 0; }

private:
    void show(const DevilTrial& dtinfo, int day) override;
    engine::Node& addCard(int day, int difficulty);
    void showWordsAbout(int day);
    void onCard(int day);

    CoverRotater ring_;
    int today_ = 0;  ///< 0 until the cards are there
};

}  // namespace game::challenge
