#pragma once

#include "app/model/arena/CompetitionTeam.h"
#include "app/module/arena/competition/PagedScreen.h"

namespace game::competition {

/// The players who have applied to the own team, for the captain to accept or refuse.
class MainApplyListUI : public PagedScreen {
public:
    MainApplyListUI() : PagedScreen({.title = "View/Common/txt/competition_apply_list.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void load(int page) override;

    common::CellList<CompetitionMember>* list_ = nullptr;
};

}  // namespace game::competition
