#pragma once

#include "app/model/arena/CompetitionTeam.h"
#include "app/module/arena/competition/PagedScreen.h"

namespace pb {
class TeamFightListReq;
}

namespace game::competition {

/// The teams that a player without one can apply to, by page or by number.
class TeamCompetitionListUI : public PagedScreen {
public:
    TeamCompetitionListUI()
        : PagedScreen({.title = "View/Common/txt/competition_team_list.png", .show_help = true}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onBtnHelpClick() override;

    void load(int page) override;
    void search();
    void fetch(const pb::TeamFightListReq& req, int page);
    void showApplications();
    void showInvitationDot();

    common::CellList<CompetitionTeam>* list_ = nullptr;
};

}  // namespace game::competition
