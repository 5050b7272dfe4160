#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/model/challenge/GroupBattleData.h"
#include "app/module/common/lists/CellList.h"

namespace game::groupbattle {

/// The invitations that the player has received.
class GroupBattleInviteListController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    common::CellList<GroupBattleInvitation>* list_ = nullptr;
};

}  // namespace game::groupbattle
