#pragma once

#include <array>

#include "app/config/challenge/GroupBattleRules.h"
#include "app/config/table/Values.h"
#include "app/manager/SubController.h"
#include "app/module/challenge/groupbattle/GroupBattleUserItem.h"
#include "app/module/challenge/groupbattle/RoomStands.h"

namespace pb {
class P2pBattleUpdateNotify;
class RoomUpdateNotify;
}  // namespace pb

namespace game::groupbattle {

/// Where up to three players gather before the fight. The server owns the room: the screen asks for
/// changes, and redraws from the pushes only.
class GroupBattleRoomController : public SubController {
public:
    GroupBattleRoomController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onBtnCloseClick() override { leave("groupbattle.owner_cannot_close"); }
    bool leavingCosts() const override { return true; }

    void onUpdate(const pb::RoomUpdateNotify& update);
    void onStream(const pb::P2pBattleUpdateNotify& push);
    void drawRoom();
    void drawLevel();
    void drawSeats();
    bool isMaster() const;

    /// A refusal means that the room is gone for the player.
    template <class Response, class... Request>
    void ask(const char* keyword, const Request&... request);
    void start();
    void toggleReady();
    void keepStrangersOut(bool out);
    void kick(const std::string& uid);
    void arrange(const RoomStands::Formation& formation);
    /// An owner with guests is told this text instead.
    void leave(TextName whyNot);
    void closeRoom();

    GroupBattleRoom roomInfo_;
    bool isExit_ = false;  ///< it closes, or the battle opens: pushes no longer count
    RoomStands* stands_ = nullptr;
    std::array<GroupBattleUserItem*, GROUPBATTLE_PLAYERS> seats_{};
};

}  // namespace game::groupbattle
