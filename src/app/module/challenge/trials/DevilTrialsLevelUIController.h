#pragma once

#include "app/module/challenge/trials/TrialScreen.h"

namespace game::challenge {

/// The thirteen difficulties of today's devil.
class DevilTrialsLevelUIController : public TrialScreen {
public:
    DevilTrialsLevelUIController() : TrialScreen({.show_money = false, .clean = true}) {}

private:
    void viewDidLoad() override;
    void show(const DevilTrial& dtinfo, int day) override;

    engine::Node& item(int difficulty) const;
    int levelFor(int difficulty) const;
    bool isOpen(int difficulty) const;
    void onItem(int difficulty, engine::TouchPhase phase);
    /// 0 for none.
    void select(int difficulty);
    void enter();

    int day_ = 1;
    int highest_ = 0;  ///< that the server has opened
    int selected_ = 0;
};

}  // namespace game::challenge
