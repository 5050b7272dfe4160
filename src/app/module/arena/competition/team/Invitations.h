#pragma once

#include "app/extension/mvc/PopupBaseView.h"
#include "app/model/arena/CompetitionTeam.h"
#include "app/module/arena/competition/PagedScreen.h"

namespace game::competition {

/// Whom to ask for an empty place: guild mates, friends, or whoever reads the chat.
class TeamApplyCompetitionPop : public PopupBaseView {
private:
    void viewDidLoad() override;
};

/// The player's friends or guild mates, each with a button to invite him.
class ApplyFriendCompetitionPop : public PagedScreen {
public:
    ApplyFriendCompetitionPop()
        : PagedScreen({.title = "View/Common/txt/competition_invite.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void load(int page) override;
    void loadFriends(int page);
    void loadGuildMates(int page);
    void show(int page, int64_t total, std::vector<CompetitionMember> players);

    common::CellList<CompetitionMember>* list_ = nullptr;
};

}  // namespace game::competition
