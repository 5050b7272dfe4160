#pragma once

#include "app/manager/SubController.h"
#include "app/model/arena/CompetitionTeam.h"
#include "app/module/common/lists/PagedList.h"

namespace game::competition {

/// The players who have applied to the own team, for the captain to accept or refuse.
class MainApplyListUI : public SubController {
public:
    MainApplyListUI() : SubController({.title = "View/Common/txt/competition_apply_list.png"}) {}

private:
    using Applicants = common::PagedList<CompetitionMember>;

    void viewDidLoad() override;
    void init() override { list_->restart(); }
    void onEnter() override;
    void onExit() override;
    void fetch(int page, const Applicants::Deliver& deliver);

    Applicants* list_ = nullptr;
};

}  // namespace game::competition
