#pragma once

#include "app/components/CoverRotater.h"
#include "app/manager/SubController.h"
#include "app/module/challenge/groupbattle/Level.h"

namespace game::groupbattle {

/// The entrance of the group battle: a wheel of bosses, and what is left for today.
class GroupBattleController : public SubController {
public:
    GroupBattleController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { fetch(); }
    void onBtnHelpClick() override;

    void fetch();
    void showLevels(std::vector<Level> levels);
    /// Null for a place of the wheel without one.
    const Level* levelAt(int place) const;
    engine::Node& item(int place) const;

    void select(int place);
    void drawItem(int place);
    void drawSelected();
    void drawCounters();
    void drawHours();
    void fight();

    CoverRotater wheel_;
    std::vector<Level> levels_;
    int selected_ = 0;  ///< from 0
};

}  // namespace game::groupbattle
