/*
 * Shows the sender of a chat message and offers to chat, to look closer or to send a friend
 * request. init() first shows the player without details and asks the server for them; the reply
 * becomes a snapshot and sets known_, without which befriend() only asks the player to wait. Both
 * callbacks compare the name they were sent with to speaker_, which a later init() may have
 * changed.
 */
#include "app/module/social/chat/ChatInfoPop.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/social/chat/Options.h"
#include "app/module/social/friend/FriendRequests.h"
#include "app/module/social/friend/Options.h"
#include "net/Nets.h"
#include "proto/lookup.pb.h"

namespace game::chat {

namespace {

// The caller has to check has_leader() first: without a leader, protobuf would give default values
// for these fields.
RoleSnapshot snapshotOf(const pb::GetRoleBaseResp& role) {
    const pb::Leader& leader = role.leader();
    RoleSnapshot player;
    player.image = leader.id();
    player.level = int(leader.level());
    player.star = int(leader.star());
    player.evolve = int(leader.evolve());
    player.reincarnat_lev.assign(leader.reincarnat_lev().begin(), leader.reincarnat_lev().end());
    player.nickname = role.nickname();
    player.power = role.zhenxing().power();
    player.vip_level = int(role.vip_level());
    player.group_name = role.groupname();
    player.group_icon = int(role.groupicon());
    return player;
}

}  // namespace

void ChatInfoPop::viewDidLoad() {
    showButtons({"btn_chat", "btn_check", "btn_add"});
    view().click("btn_chat", [this] {
        sameServer() ? chatWith(speaker_) : ixo.game->showTip(ixo.text("common.other_server"));
    });
    view().click("btn_check",
                 [this] { ixo.game->openUI(friends::FRIEND_CHECK, {speaker_.username}); });
    view().click("btn_add", [this] { befriend(); });
}

void ChatInfoPop::init() {
    const auto& message = arguments(CHAT_INFO).chat;
    speaker_ = message ? message->speeker : PlayerBrief();
    // Cleared before the request, so that an earlier player's answer doesn't let befriend() go
    // ahead for this one.
    known_ = false;
    showPlayer(nullptr);
    pb::GetRoleBaseReq req;
    req.set_username(speaker_.username);
    nets.ask("role.get.base", req,
             [self = shared(this), name = speaker_.username](const pb::GetRoleBaseResp& role) {
                 if (name != self->speaker_.username || !role.has_leader()) return;
                 const RoleSnapshot player = snapshotOf(role);
                 self->known_ = true;
                 self->showPlayer(&player);
             });
}

void ChatInfoPop::befriend() {
    if (!known_) return ixo.game->showTip(ixo.text("common.please_wait"));
    if (!friends::mayApplyTo(speaker_.username, sameServer())) return;
    // The tip is shown whichever player is on view by then, but the pop-up closes only if it still
    // shows the one who was asked.
    friends::applyTo(speaker_.username, [self = shared(this), name = speaker_.username] {
        ixo.game->showTip(ixo.text("common.request_sent"));
        if (name == self->speaker_.username) self->close();
    });
}

bool ChatInfoPop::sameServer() const { return speaker_.sid == ixo.user->user.serverid; }

}  // namespace game::chat
