#pragma once

#include "app/model/CompetitionTeam.h"
#include "app/module/pvp2/PagedScreen.h"

namespace game::pvp2 {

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

}  // namespace game::pvp2
