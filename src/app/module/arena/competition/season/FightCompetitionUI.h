#pragma once

#include "app/manager/SubController.h"
#include "app/model/arena/CompetitionTeam.h"
#include "app/module/common/lists/CellList.h"

namespace game::competition {

/// A team to challenge: its three figures, and the points at stake.
class FightCompetitionCell : public View {
public:
    FightCompetitionCell() : View("View/Pvp2UI/FightCell.csb") {}

    void setData(const CompetitionTeam& target);
};

/// The running season: how the own team stands, and whom it can challenge.
class FightCompetitionUI : public SubController {
public:
    FightCompetitionUI()
        : SubController({.title = "View/Common/txt/competition_fight.png", .show_help = true}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onBtnHelpClick() override;

    void showTeam();
    void showFights();
    void fetchFights();
    void showPoints();
    void showRewardDot();
    void challenge(const std::string& team);

    common::CellList<CompetitionTeam, FightCompetitionCell>* targets_ = nullptr;
};

}  // namespace game::competition
