#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/model/challenge/GroupBattleData.h"
#include "app/module/common/lists/PagedList.h"

namespace game::groupbattle {

/// The owner's friends or guild members who could come into his room, page by page.
class GroupBattleInviteController : public Controller {
    struct Candidate {
        std::string uid;
        std::string name;
        int64_t image = 0;
        int evolve = 0;
        int64_t power = 0;
    };

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    /// Pages count from 0.
    void load(int page);
    void loadFriends(int page);
    void loadGuild(int page);
    void showPage(int page, int64_t total, std::vector<Candidate> players);
    void fill(View& cell, const Candidate& player);
    void invite(const std::string& uid);

    common::CellList<Candidate>* list_ = nullptr;
    std::optional<common::Pager> pager_;
    GroupBattleRoom room_;
    int needLevel_ = 0;
    int page_ = 0, pages_ = 1;
};

}  // namespace game::groupbattle
