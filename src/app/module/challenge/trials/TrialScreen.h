#pragma once

#include <string>

#include "app/manager/SubController.h"
#include "app/model/challenge/DeviltrialsData.h"

namespace game::challenge {

inline constexpr const char* TRIALS_TITLE = "View/Common/txt/common_txt_navi_deviltrials.png";

/// A screen of the devil trials: it shows their state, at each opening and on a new day.
class TrialScreen : public SubController {
protected:
    explicit TrialScreen(Navigation navigation);

    /// Shows the state as soon as it is known.
    void fetch();
    /// `day` is the weekday, from 1 to 7.
    virtual void show(const DevilTrial& dtinfo, int day) = 0;

    void init() override { fetch(); }
    void onEnter() override;
    void onLoginSuccess() override;
    void onBtnHelpClick() override;
};

std::string difficultyName(int difficulty);
std::string difficultyIcon(int difficulty);

}  // namespace game::challenge
