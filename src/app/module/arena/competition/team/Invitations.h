#pragma once

#include "app/extension/mvc/PopupBaseView.h"
#include "app/manager/SubController.h"
#include "app/model/arena/CompetitionTeam.h"
#include "app/module/common/lists/PagedList.h"

namespace game::competition {

/// Whom to ask for an empty place: guild mates, friends, or whoever reads the chat.
class TeamApplyCompetitionPop : public PopupBaseView {
private:
    void viewDidLoad() override;
};

/// The player's friends or guild mates, each with a button to invite him.
class ApplyFriendCompetitionPop : public SubController {
public:
    ApplyFriendCompetitionPop()
        : SubController({.title = "View/Common/txt/competition_invite.png"}) {}

private:
    void viewDidLoad() override;
    void init() override { list_->restart(); }

    common::PagedList<CompetitionMember>* list_ = nullptr;
};

}  // namespace game::competition
