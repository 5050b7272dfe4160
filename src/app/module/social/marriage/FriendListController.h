#pragma once

#include <string>
#include <vector>

#include "app/manager/SubController.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/lists/PagedList.h"
#include "app/module/social/marriage/Options.h"
#include "app/services/social/FriendManager.h"

namespace game::marriage {

/// Friends or guild members page by page: one to propose to, or the guests of the wedding.
class FriendListController : public SubController {
public:
    FriendListController()
        : SubController({.title = "View/Common/txt/common_txt_navi_friend.png"}) {}

private:
    using Mode = FriendListOptions::Mode;
    using List = common::PagedList<FriendRecord>;

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    // ---- pages
    void begin();
    void fetch(int page, const List::Deliver& deliver);
    /// Whether a player is left out.
    bool filterFriend(const FriendRecord& player) const;
    void showRow(View& row, const FriendRecord& player);
    List& list() const { return proposing() ? *sweethearts_ : *guests_; }

    // ---- asking
    bool proposing() const { return type_ == Mode::PROPOSE; }
    bool inCoolDown(const std::string& username) const;
    /// Those on the page who can be asked now.
    std::vector<std::string> askable() const;
    void redraw();
    void propose(const std::string& username);
    void invite(const std::string& username);
    void inviteAll();

    Mode type_ = Mode::PROPOSE;
    std::vector<std::string> drawnAskable_;
    List *sweethearts_ = nullptr, *guests_ = nullptr;
    common::TabBar* tabs_ = nullptr;
};

}  // namespace game::marriage
