#include "app/module/challenge/groupbattle/GroupBattleInviteController.h"

#include "app/Registry.h"
#include "app/components/requests/Request.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/GroupBattleParsing.h"
#include "app/module/challenge/groupbattle/Level.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/common/icons/Icons.h"
#include "proto/groupbattle.pb.h"
#include "proto/social.pb.h"

namespace game::groupbattle {

using namespace engine;

namespace {

constexpr int PAGE_SIZE = 10;

/// For a page of those who are online and may fight the level.
template <class Request>
Request pageRequest(int page, int level) {
    Request req;
    req.set_start(page * PAGE_SIZE);
    req.set_num(PAGE_SIZE);
    req.mutable_option()->set_online(1);
    req.mutable_option()->set_raid_times(1);
    req.mutable_option()->set_level(level);
    return req;
}

}  // namespace

void GroupBattleInviteController::viewDidLoad() {
    list_ = &common::listIn<Candidate>(view().get("list"),
                                       {.layout = "View/GroupBattle/item/InviteItem.csb",
                                        .columns = 2,
                                        .empty = ixo.text("groupbattle.nobody_to_invite")});
    list_->fill = [this](View& cell, const Candidate& player, int) { fill(cell, player); };
    pager_.emplace(view(), view().get("pager"), [this](int step) { load(page_ + step); });
    view().exit("btn_close", [this] { popSelf(); });
}

void GroupBattleInviteController::init() {
    const InviteOptions& options = arguments(GROUP_BATTLE_INVITE);
    room_ = options.roominfo;
    needLevel_ = parseLevel(room_.stage_id).value_or(Level{}).level;
    view().get<Label>("title").setText(ixo.text(options.type == GroupBattleInvitation::GUILD
                                                    ? "groupbattle.invite_guild"
                                                    : "groupbattle.invite_friends"));
    ixo.user->groupbattle.invited.clear();
    showPage(0, 0, {});
    load(0);
}

void GroupBattleInviteController::onEnter() {
    ixo.evt->regist(this, UPDATE_GROUPBATTLE, [this](const RoomUpdate& update) {
        if (!update.notify.has_room()) return;
        room_ = parseGroupBattleRoom(update.notify.room());
        list_->redraw();
    });
}

void GroupBattleInviteController::load(int page) {
    page = std::clamp(page, 0, pages_ - 1);
    if (arguments(GROUP_BATTLE_INVITE).type != GroupBattleInvitation::GUILD)
        loadFriends(page);
    else if (ixo.user->role.group_data.groupid != 0)
        loadGuild(page);
}

void GroupBattleInviteController::loadFriends(int page) {
    auto req = pageRequest<pb::FriendListReq>(page, needLevel_);
    req.set_page(1);
    req.mutable_option()->set_sort_power(1);
    nets.ask("get.friendlist", req, [self = shared(this), page](const pb::FriendListResp& resp) {
        std::vector<Candidate> players;
        for (const pb::Friend& each : resp.friend_list().friend_()) {
            if (!each.has_snap()) continue;
            const pb::Snapshot& snap = each.snap();
            players.push_back({each.username(), snap.nickname(), snap.image(), int(snap.evolve()),
                               snap.has_leader_power() ? snap.leader_power() : snap.power()});
        }
        self->showPage(page, resp.total(), std::move(players));
    });
}

void GroupBattleInviteController::loadGuild(int page) {
    nets.ask("groupbattle.getgroupplayer", pageRequest<pb::GroupMemberListReq>(page, needLevel_),
             [self = shared(this), page](const pb::GroupMemberListResp& resp) {
                 std::vector<Candidate> players;
                 for (const pb::GroupMemberListResp::Member& each : resp.list())
                     players.push_back({each.username(), each.nickname(), each.image(),
                                        int(each.evolve()), each.power()});
                 self->showPage(page, resp.total(), std::move(players));
             });
}

void GroupBattleInviteController::showPage(int page, int64_t total,
                                           std::vector<Candidate> players) {
    page_ = page;
    pages_ = std::max(int(total + PAGE_SIZE - 1) / PAGE_SIZE, page + 1);
    pager_->show(page_ + 1, pages_);
    list_->show(std::move(players));
}

void GroupBattleInviteController::fill(View& cell, const Candidate& player) {
    common::charIconIn(cell.get("head"), {.data = headOf(player)});
    cell.get<Label>("lab_name").setText(player.name);
    cell.get<Label>("lab_power")
        .setText(ixo.text("common.power_word") + " " + std::to_string(player.power));
    for (const char* line : {"lab_name", "lab_power"}) common::shrinkTo(cell.get(line), 160);
    const bool invited =
        room_.player(player.uid) || ixo.user->groupbattle.invited.contains(player.uid);
    cell.get<Label>("lab_invite")
        .setText(ixo.text(invited ? "groupbattle.is_invited" : "groupbattle.invite_player"));
    ex::gray(cell.get("btn_invite"), invited);
    cell.click("btn_invite", [this, uid = player.uid] { invite(uid); });
}

void GroupBattleInviteController::invite(const std::string& uid) {
    if (ixo.user->groupbattle.invited.contains(uid)) return;
    pb::RoomInviteReq req;
    req.set_uid(uid);
    req.set_type(arguments(GROUP_BATTLE_INVITE).type);
    sendRequest("groupbattle.invite", req, {},
                [self = shared(this), uid](const pb::RoomInviteResp&) {
                    ixo.user->groupbattle.invited.insert(uid);
                    self->list_->redraw();
                });
}

}  // namespace game::groupbattle
