#pragma once

#include <optional>

#include "app/module/challenge/trials/TrialScreen.h"

namespace game::challenge {

/// Today's devil at one difficulty, with the ladder of rewards for the damage dealt to him.
class DevilTrialsUIController : public TrialScreen {
public:
    DevilTrialsUIController() : TrialScreen({.show_bg = false, .show_money = false}) {}
    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;
    void show(const DevilTrial& dtinfo, int day) override;

    /// Whether a rung can be claimed.
    bool showLadder(const DevilTrial::Damage& recorded);
    void setDamage(int64_t damage);
    void showBoss();
    void showChallenges();

    void claim();
    void askReset();
    void reset();
    void fight();
    void openRanking();

    std::optional<DevilTrial> dtinfo_;
    int type_ = 1, day_ = 1;
    int64_t stage_ = 0;
    std::optional<int64_t> damage_;  ///< as the ladder shows it
};

}  // namespace game::challenge
