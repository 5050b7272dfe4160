#pragma once

#include "app/config/table/Values.h"
#include "app/extension/mvc/View.h"
#include "app/module/social/friend/FriendRequests.h"

namespace game::friends {

/// One player in the friends screen, with the buttons of the tab that he stands in.
class FriendListCell : public View {
public:
    FriendListCell() : View("View/Friend/FriendListCell.csb") {}

    /// `changed` is called after each request of the row.
    void setData(const FriendRecord& player, FriendManager::Page tab, const Done& changed);

private:
    void showGifts(const FriendRecord& player, const Done& changed);
    void showApplication(const std::string& name, const Done& changed);
    void showAnswers(const std::string& name, const Done& changed);
    void offer(const char* button, TextName title, bool enabled, std::function<void()> clicked);
};

}  // namespace game::friends
