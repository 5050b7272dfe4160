/*
 * Declares the ranking screen, which keeps the own rank beside the list because rows are filled
 * through a callback.
 */
#pragma once

#include "app/manager/SubController.h"
#include "app/model/arena/CompetitionTeam.h"
#include "app/module/common/lists/CellList.h"

namespace game::competition {

/// The season's teams, the best first.
class RankCompetitionUI : public SubController {
public:
    RankCompetitionUI() : SubController({.title = "View/Common/txt/common_txt_navi_rank.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void fillRow(View& row, const CompetitionTeam& team, int rank) const;

    common::CellList<CompetitionTeam>* list_ = nullptr;
    // Set from each answer before the rows are filled; 0 matches no row.
    int64_t myrank_ = 0;
};

}  // namespace game::competition
