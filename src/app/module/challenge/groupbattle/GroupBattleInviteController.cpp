/*
 * Lets a player in a room invite friends or guild mates from a paged list. init() takes the room
 * and the kind of invitation from the arguments and restarts the list, which gets its pages
 * through fetch() and its cells through fill(). Whether somebody counts as invited comes from two
 * places: the room's players, renewed by UPDATE_GROUPBATTLE, and the shared set of ids invited
 * since the screen was set up. A change in either one redraws the list.
 */
#include "app/module/challenge/groupbattle/GroupBattleInviteController.h"

#include "app/Registry.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/manager/requests/Request.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/GroupBattleParsing.h"
#include "app/module/challenge/groupbattle/Level.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/common/icons/Icons.h"
#include "app/services/social/InviteLists.h"
#include "proto/groupbattle.pb.h"
#include "proto/social.pb.h"

namespace game::groupbattle {

using namespace engine;

namespace {

// A template because friends and guild mates use different messages with the same option fields,
// so both lists ask for the same kind of player.
template <class Request>
Request requestFor(int level) {
    Request req;
    req.mutable_option()->set_online(1);
    req.mutable_option()->set_raid_times(1);
    req.mutable_option()->set_level(level);
    return req;
}

}  // namespace

void GroupBattleInviteController::viewDidLoad() {
    list_ = &common::pagedListIn<FriendRecord>(view().get("list"),
                                               {.layout = "View/GroupBattle/item/InviteItem.csb",
                                                .columns = 2,
                                                .empty = ixo.text("groupbattle.nobody_to_invite")});
    // The callbacks have to be in place before init() calls restart(), which asks for players
    // through them.
    list_->fill = [this](View& cell, const FriendRecord& player, int) { fill(cell, player); };
    list_->keepsPages = false;
    list_->turnWith(view(), view().get("pager"));
    list_->fetch = [this](int page, const auto& deliver) { fetch(page, deliver); };
    view().click("btn_close", [this] { popSelf(); });
}

void GroupBattleInviteController::init() {
    const InviteOptions& options = arguments(GROUP_BATTLE_INVITE);
    room_ = options.roominfo;
    // An unknown stage falls back to the level of a default Level instead of failing.
    needLevel_ = parseLevel(room_.stage_id).value_or(Level{}).level;
    view().get<Label>("title").setText(ixo.text(options.type == GroupBattleInvitation::GUILD
                                                    ? "groupbattle.invite_guild"
                                                    : "groupbattle.invite_friends"));
    // The set is shared user data and outlives the screen; without this, players invited on an
    // earlier visit would still be marked.
    ixo.user->groupbattle.invited.clear();
    list_->show({});
    list_->restart();
}

void GroupBattleInviteController::onEnter() {
    ixo.evt->regist(this, UPDATE_GROUPBATTLE, [this](const RoomUpdate& update) {
        // Updates that carry no room leave the current one standing.
        if (!update.notify.has_room()) return;
        room_ = parseGroupBattleRoom(update.notify.room());
        list_->redraw();
    });
}

void GroupBattleInviteController::fetch(int page, const Candidates::Deliver& deliver) const {
    // Turns the total number of players into the number of pages the list expects. deliver is
    // captured by copy because the parameter is a mere reference, and the answer may come after
    // this call has returned.
    const InvitePage show = [deliver](FriendRecords players, int64_t total) {
        deliver(std::move(players), invitePages(total));
    };
    if (arguments(GROUP_BATTLE_INVITE).type == GroupBattleInvitation::GUILD) {
        // Group id 0 means no guild: nothing is asked or delivered, and the list stays as init()
        // left it.
        if (ixo.user->role.group_data.groupid == 0) return;
        return fetchGuildMates(page, requestFor<pb::GroupMemberListReq>(needLevel_), show);
    }
    auto req = requestFor<pb::FriendListReq>(needLevel_);
    // Set for friends alone; the request for guild mates goes out without it.
    req.mutable_option()->set_sort_power(1);
    fetchFriends(page, req, show);
}

void GroupBattleInviteController::fill(View& cell, const FriendRecord& player) {
    const RoleSnapshot& snap = player.snap;
    common::charIconIn(cell.get("head"), {.data = headOf(snap)});
    cell.get<Label>("lab_name").setText(snap.nickname);
    // A leader_power of 0 counts as not given: with 0 and a power of 5200 the cell shows 5200.
    const int64_t power = snap.leader_power ? snap.leader_power : snap.power;
    cell.get<Label>("lab_power")
        .setText(ixo.text("groupbattle.power") + " " + std::to_string(power));
    for (const char* line : {"lab_name", "lab_power"}) common::shrinkTo(cell.get(line), 160);
    // Somebody already in the room is marked too, even if another player invited him.
    const bool invited =
        room_.player(player.name) || ixo.user->groupbattle.invited.contains(player.name);
    cell.get<Label>("lab_invite")
        .setText(ixo.text(invited ? "groupbattle.is_invited" : "groupbattle.invite_player"));
    ex::gray(cell.get("btn_invite"), invited);
    // Set anew at each fill with a copy of the id, so the button belongs to the player now shown
    // in the cell.
    cell.click("btn_invite", [this, uid = player.name] { invite(uid); });
}

void GroupBattleInviteController::invite(const std::string& uid) {
    // Checked here as well as in the cell's look, so an id already in the set sends no second
    // request.
    if (ixo.user->groupbattle.invited.contains(uid)) return;
    pb::RoomInviteReq req;
    req.set_uid(uid);
    req.set_type(arguments(GROUP_BATTLE_INVITE).type);
    sendRequest("groupbattle.invite", req, {},
                [self = shared(this), uid](const pb::RoomInviteResp&) {
                    // Entered on the reply and not on the tap, so an invitation that gets no reply
                    // can be tried again. self keeps the controller alive until then.
                    ixo.user->groupbattle.invited.insert(uid);
                    self->list_->redraw();
                });
}

}  // namespace game::groupbattle
