#pragma once

#include <array>

#include "app/manager/SubController.h"
#include "app/model/arena/CompetitionTeam.h"

namespace game::competition {

/// One step of the podium: a team that cheers on it, and its plate.
class OverCompetitionCell : public View {
public:
    OverCompetitionCell() : View("View/Pvp2UI/SeasonOverCell.csb") {}

    void setData(const CompetitionTeam& team);
};

/// How the last season ended, and when the next begins.
class OverCompetitionUI : public SubController {
public:
    OverCompetitionUI() : SubController({.show_bg = false, .show_money = false}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void willTransiteIn() override { showNavi(0); }
    void willTransiteOut() override {}

    std::array<OverCompetitionCell*, 3> podium_{};
};

}  // namespace game::competition
