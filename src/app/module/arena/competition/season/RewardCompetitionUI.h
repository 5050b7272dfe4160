#pragma once

#include "app/config/arena/Team_Fight_Reward.h"
#include "app/manager/SubController.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/lists/CellList.h"

namespace game::competition {

/// The rewards for tiers and for fights, to claim, and those of the season's end, to look at. Each
/// kind has the tab of its number.
class RewardCompetitionUI : public SubController {
public:
    RewardCompetitionUI() : SubController({.title = "View/Common/txt/competition_reward.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;

    TeamRewardKind shownKind() const { return TeamRewardKind(tabs_->selected()); }
    void showTab();
    void showClaims();
    void claim();

    common::TabBar* tabs_ = nullptr;
    common::CellList<const Team_Fight_RewardRow*>* list_ = nullptr;
};

}  // namespace game::competition
