#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/model/challenge/GroupBattleData.h"
#include "app/module/common/lists/PagedList.h"
#include "app/services/social/FriendManager.h"

namespace game::groupbattle {

/// The owner's friends or guild members who could come into his room, page by page.
class GroupBattleInviteController : public Controller {
    using Candidates = common::PagedList<FriendRecord>;

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    /// Those who are online and may fight the level.
    void fetch(int page, const Candidates::Deliver& deliver) const;
    void fill(View& cell, const FriendRecord& player);
    void invite(const std::string& uid);

    Candidates* list_ = nullptr;
    GroupBattleRoom room_;
    int needLevel_ = 0;
};

}  // namespace game::groupbattle
