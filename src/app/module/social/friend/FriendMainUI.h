#pragma once

#include <optional>

#include "app/events/SocialEvents.h"
#include "app/manager/SubController.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/lists/PagedList.h"
#include "app/module/social/friend/FriendListCell.h"

namespace game::friends {

/// The player's friends, recommended players and applicants, page by page.
class FriendMainUI : public SubController {
public:
    FriendMainUI() : SubController({.title = "View/Common/txt/common_txt_navi_friend.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;

    void bindButtons();
    void changeTab(FriendManager::Page tab);
    /// Shows a page, after fetching what the store lacks of it.
    void getList(int page);
    void turnTo(int page);
    void enter(bool keepPlace = true);
    void updateButtons();
    void updatePoint();
    void hear(const FriendNews& news);
    void refresh();
    void searchPlayer();

    const FriendRecords& list() const;
    /// Of the tab, loaded or not.
    int total() const;
    Done redraw(bool keepPlace = true);

    FriendManager::Page index_ = FriendManager::FRIENDS;
    int curpage_ = 1;
    common::TabBar* tabs_ = nullptr;
    common::CellList<FriendRecord, FriendListCell>* rows_ = nullptr;
    std::optional<common::Pager> pager_;
};

}  // namespace game::friends
