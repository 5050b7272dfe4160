#pragma once

#include "app/extension/mvc/View.h"
#include "app/model/challenge/GroupBattleData.h"

namespace game::groupbattle {

/// One of a room's three seats: who sits in it, or for the owner the ways to fill it. Its buttons
/// are "btn_kick", "btn_guild" and "btn_friend".
class GroupBattleUserItem : public View {
public:
    GroupBattleUserItem() : View("View/GroupBattle/item/UserItem.csb") {}

    /// Null for an empty seat.
    void setData(const GroupBattleRoom::Player* player, bool isOwner, bool viewerOwns);
    void setStar(int stars);
};

}  // namespace game::groupbattle
