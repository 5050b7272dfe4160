#pragma once

#include <optional>

#include "app/manager/SubController.h"
#include "app/model/arena/CompetitionTeam.h"
#include "app/module/common/lists/PagedList.h"

namespace game::competition {

/// The teams that a player without one can apply to, by page or by number.
class TeamCompetitionListUI : public SubController {
public:
    TeamCompetitionListUI()
        : SubController({.title = "View/Common/txt/competition_team_list.png", .show_help = true}) {
    }

private:
    using Teams = common::PagedList<CompetitionTeam>;

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onBtnHelpClick() override;

    void fetch(int page, const Teams::Deliver& deliver);
    void search();
    void showApplications();
    void showInvitationDot();

    Teams* list_ = nullptr;
    std::optional<int64_t> wanted_;  ///< the team that is fetched next in place of a page
};

}  // namespace game::competition
