/*
 * Shows the invitations kept in the player's group battle data and lets him turn one down or
 * follow it into a room. Both buttons take the invitation out of that data and post
 * GROUPBATTLE_INVITE_LIST_CHANGE; the listener set in onEnter then updates the list, so a cell
 * never removes itself. Accepting also asks the server to join, and the room in its answer becomes
 * the current one before the room screen opens.
 */
#include "app/module/challenge/groupbattle/GroupBattleInviteListController.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/events/ChallengeEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/GroupBattleParsing.h"
#include "app/module/challenge/groupbattle/Level.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/common/controls/Labels.h"
#include "app/services/challenge/GroupBattleService.h"
#include "engine/text/Label.h"
#include "net/Nets.h"
#include "proto/groupbattle.pb.h"

namespace game::groupbattle {

using namespace engine;

namespace {

void dropInvitation(const std::string& inviter) {
    ixo.user->groupbattle.removeInviter(inviter);
    ixo.evt->post(GROUPBATTLE_INVITE_LIST_CHANGE);
}

// While a join waits for its answer, another accept does nothing and its invitation stays.
// Otherwise the invitation goes before the answer comes, so a refused join doesn't bring it back.
void accept(const std::string& inviter, int64_t room) {
    if (nets.socket.waits("groupbattle.joinRoom")) return;
    pb::RoomJoinReq req;
    req.set_room_guid(room);
    dropInvitation(inviter);
    nets.ask(
        "groupbattle.joinRoom", req,
        [](const pb::RoomJoinResp& resp) {
            // Stored before the room opens, because GroupBattleRoomController::init keeps this
            // record when its guid equals that of the room handed over.
            auto& joined = ixo.user->groupbattle.roomInfo;
            joined = parseGroupBattleRoom(resp.room());
            GroupBattleService::goTo({GROUP_BATTLE_ROOM, {*joined}});
        },
        [](const pb::RoomJoinResp&) { ixo.game->showTip(ixo.text("groupbattle.room_gone")); });
}

void showName(View& cell, const RoleSnapshot& inviter) {
    constexpr double ROOM = 200, GAP = 15;
    const Node& name = common::write(cell, "lab_name", inviter.nickname, ROOM);
    // An image without a row counts as job 0, which hides the icon.
    const auto* leader = ixo.data->find<CharacterRow>(inviter.image);
    const int job = leader ? int(leader->Job_Type) : 0;
    Sprite& icon = cell.get<Sprite>("img_job");
    icon.setVisible(job > 0);
    if (job > 0) icon.setPicture(formatText("View/Common/img/common_img_job_{1}.png", job));
    // The width counts as drawn, after scaling: a name at x 100, 250 wide and scaled by 0.8, puts
    // the icon at 100 + 200 + 15 = 315.
    icon.setX(name.position().x + name.width() * name.scaleX() + GAP);
}

void fill(View& cell, const GroupBattleInvitation& invitation, int) {
    cell.get("from_friend").setVisible(invitation.type == GroupBattleInvitation::FRIEND);
    cell.get("from_guild").setVisible(invitation.type == GroupBattleInvitation::GUILD);
    showName(cell, invitation.inviter);
    cell.get<Label>("lab_level").setText(ixo.text("groupbattle.lv", invitation.inviter.level));
    cell.get<Label>("lab_power")
        .setText(ixo.text("groupbattle.power") + " " + std::to_string(invitation.leader_power));
    // A stage id that doesn't parse hides the foe and leaves its picture untouched.
    const std::optional<Level> level = parseLevel(invitation.room.stage_id);
    cell.get("foe").setVisible(level.has_value());
    if (level) cell.get<Sprite>("img_boss").setPicture(level->head());

    const std::string& uid = invitation.inviter_uid;
    // The handlers pass a copy of the uid, which stays valid even if the list update that the
    // removal sets off replaces the handler holding the original.
    cell.click("btn_reject", [uid] { dropInvitation(std::string(uid)); });
    cell.click("btn_accept",
               [uid, room = invitation.room.guid] { accept(std::string(uid), room); });
}

}  // namespace

void GroupBattleInviteListController::viewDidLoad() {
    list_ = &common::listIn<GroupBattleInvitation>(
        view().get("list"), {.layout = "View/GroupBattle/item/InvitationItem.csb",
                             .empty = ixo.text("groupbattle.no_invitations")});
    list_->fill = fill;
    view().click("btn_close", [this] { popSelf(); });
}

void GroupBattleInviteListController::init() { list_->show(ixo.user->groupbattle.inviters); }

void GroupBattleInviteListController::onEnter() {
    ixo.evt->regist(this, GROUPBATTLE_INVITE_LIST_CHANGE,
                    [this] { list_->update(ixo.user->groupbattle.inviters); });
}

}  // namespace game::groupbattle
