#pragma once

#include <array>

#include "app/config/arena/CompetitionRules.h"
#include "app/manager/SubController.h"

namespace game::competition {

class MainCompetitionCell;
class SkillCompetition;

/// The own team while it isn't in a season: its members and skills, and what the captain decides.
class MainCompetitionUI : public SubController {
public:
    MainCompetitionUI()
        : SubController({.title = "View/Common/txt/competition_my_team.png", .show_help = true}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onBtnHelpClick() override;

    void showTeam();
    void showApplicantDot();
    /// Fetches the team and shows it; once, however often it is called in a frame.
    void refresh();

    void openApplicants();
    void dissolve();
    void leave();
    void enterSeason();

    std::array<MainCompetitionCell*, COMPETITION_TEAM_SIZE> places_{};
    std::array<SkillCompetition*, COMPETITION_SKILLS> skills_{};
};

}  // namespace game::competition
