#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/module/battle/Options.h"

namespace game::battle {

/// The leader's new level: what has grown with it, and the function or skill that it opens.
class LevelUpUIController : public Controller {
    void adjust(ScreenOptions& options) override;
    void viewDidLoad() override;
    void init() override;
    void fillColumn(const std::string& side, int level, int stamina);
    /// Both are false when there is none.
    bool showNewFunction(int level);
    bool showNewSkill(int levelBefore);
};

/// The extra reward of a first victory with all stars.
class FirstRewardUIController : public Controller {
    void viewDidLoad() override;
};

}  // namespace game::battle
