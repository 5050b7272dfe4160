#pragma once

#include "app/manager/SubController.h"

namespace pb {
class GroupBattleRoom;
}

namespace game::groupbattle {

/// One level's boss and what a win over it brings, with the two ways into a room.
class GroupBattleStageController : public SubController {
public:
    GroupBattleStageController();

private:
    void viewDidLoad() override;
    void init() override;

    void drawGains();
    void createRoom();
    void quickJoin();
    void quickJoinRefused();
    void enterRoom(const pb::GroupBattleRoom& room);

    int failures_ = 0;  ///< of the quick join
};

}  // namespace game::groupbattle
