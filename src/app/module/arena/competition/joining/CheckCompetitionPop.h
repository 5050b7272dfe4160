#pragma once

#include "app/extension/mvc/PopupBaseView.h"
#include "app/model/arena/CompetitionTeam.h"
#include "app/module/common/lists/CellList.h"

namespace game::competition {

/// The teams that have invited the player, to accept or refuse.
class CheckCompetitionPop : public PopupBaseView {
private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void load();

    common::CellList<CompetitionTeam>* list_ = nullptr;
};

}  // namespace game::competition
