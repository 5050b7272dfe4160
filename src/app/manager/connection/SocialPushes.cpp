/*
 * Ties the server's social pushes to the records and windows that they concern. hearSocialPushes
 * registers a handler for each keyword; chat, friends, guild members and guild war moves go
 * straight to functions elsewhere, and the others are dealt with here. Most of these parse the
 * message into ixo.user, and many then post an event for the open screens. The two battle updates
 * only pass their message on as an event. Windows that a push would open are held back during a
 * fight, while the records still change.
 */
#include "app/manager/connection/SocialPushes.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/events/SocialEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/model/ResourceSync.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/GroupBattleParsing.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/parse/Take.h"
#include "app/model/social/MarriageData.h"
#include "app/model/social/MarriageParsing.h"
#include "app/module/battle/Options.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/guild/Options.h"
#include "app/services/challenge/GroupBattleService.h"
#include "app/services/guild/Membership.h"
#include "app/services/guild/TerritoryWar.h"
#include "app/services/social/ChatManager.h"
#include "app/services/social/FriendManager.h"
#include "net/Nets.h"
#include "proto/groupbattle.pb.h"
#include "proto/guild_war.pb.h"
#include "proto/marriage.pb.h"
#include "proto/social.pb.h"

namespace game {

namespace {

bool inBattle() { return ixo.game->inScene(battle::BATTLE); }

// ---- The guild

void artifactLent(const pb::GroupArtifactAllotNotify& notify) {
    const GuildArtifact artifact = parseGroupArtifactInfo(notify.artifactinfo());
    ixo.user->role.syncGroupArtifactInfo(artifact);
    // During a fight the window is dropped, not put off: the record above is then the only trace
    // of the loan.
    if (!inBattle()) ixo.game->openUI(guild::GUILD_ARTIFACT_RECEIVE, {artifact.guid});
}

void stagesChanged(const pb::GroupStageNotify& notify) {
    for (const pb::GroupStageChange& change : notify.stage_list()) syncGroupStage(change);
}

// ---- The defence of the town

/// Whether the player may be bothered by an invitation.
bool canBeInvited() {
    return GroupBattleService::isAllowNotify() && !inBattle() &&
           !ixo.game->checkUIExist(groupbattle::GROUP_BATTLE_ROOM);
}

void invited(const pb::RoomInviteNotify& notify) {
    // The invitation is recorded even if the player can't be bothered now. A repeated one opens no
    // window, but the event still goes out.
    const bool isNew = ixo.user->groupbattle.addInviter(parseGroupBattleInvitation(notify));
    if (isNew && canBeInvited())
        ixo.game->loadUI(groupbattle::GROUP_BATTLE_INVITE_LIST, {},
                         {.uilayer = ixo.layers->alertLayer});
    ixo.evt->post(GROUPBATTLE_INVITE_LIST_CHANGE);
}

// ---- Marriage

void wed(int64_t wedding_time) {
    MarriageRecord& marriage = ixo.user->marriage.data;
    marriage.status = MarriageRecord::WED;
    take(marriage.wedding_time, wedding_time);
    ixo.evt->post(MARRIAGE_STATUS, {MarriageChange::WEDDING});
}

/// An answer to what the player has asked, or a question to the player.
template <class Notify>
void marriageMessage(const Notify& notify) {
    constexpr int PRAYER = 7;
    MarriageData& marriage = ixo.user->marriage;
    if (notify.type() == PRAYER) {
        // Only the prayer time is taken from the message, so the rest of the marriage record
        // stays. The return keeps a prayer from being read as an answer below.
        TAKE_SENT(marriage.data, notify.mdata(), total_pray_time);
        return ixo.evt->post(MARRIAGE_STATUS, {MarriageChange::PRAYED});
    }
    const bool yes = notify.result() == MarriageMessage::YES;
    if (notify.type() == MarriageMessage::PROPOSED && yes && notify.has_mdata()) {
        // The whole record is replaced, and the event goes out before the resources are synced:
        // its listeners can't count on the new amounts yet.
        marriage.data = parseMarriage(notify.mdata());
        ixo.evt->post(MARRIAGE_STATUS, {MarriageChange::ACCEPTED});
        syncGeneral(notify.rsync());
    }
    if (notify.type() == MarriageMessage::START_ANSWER && yes) wed(notify.wedding_time());
    // A question without a yes passes both conditions above and arrives here. This stands last
    // because marriage.data, which also holds the messages, may just have been replaced.
    if (notify.has_proposemsg()) marriage.addMessage(parseMarriageMessage(notify.proposemsg()));
}

void divorced(const pb::DivorceNotify& notify) {
    MarriageData& marriage = ixo.user->marriage;
    syncGeneral(notify.rsync());
    marriage.data = parseMarriage(notify.mdata());
    ixo.evt->post(MARRIAGE_STATUS, {MarriageChange::DIVORCED});
    // These are the letters that came with this notice, since the record was replaced above. If
    // none of them tells of a divorce, the player still gets the tip.
    const auto& letters = marriage.data.messages;
    const auto notice = std::find_if(letters.begin(), letters.end(), [](const auto& letter) {
        return letter.type == MarriageMessage::DIVORCE;
    });
    if (notice != letters.end()) {
        // Listeners get a pointer to this copy, so they may change the list of messages meanwhile.
        // It ends with this block, and whoever needs the letter longer must copy it.
        const MarriageMessage arrived = *notice;
        ixo.evt->post(MARRIAGE_MESSAGE, {&arrived});
    }
    ixo.game->showTip(ixo.text("marriage.you_parted"));
}

/// Something has changed in a church. Others than the player's own don't matter.
void churchChanged(const pb::WeddingRoomNotify& notify) {
    // A reference to the record itself, so the cases below change what the screens read. Without a
    // room of his own the player is in no church that could matter.
    std::optional<WeddingRoom>& room = ixo.user->marriage.room;
    if (!room || room->roomid != notify.room().roomid()) return;
    const WeddingRoom now = parseMarriageRoom(notify.room());
    // Each case copies only the fields that its type speaks of: a gift renews guest_diamond_list
    // and leaves the friends and the envelopes alone. A type not listed changes nothing, but the
    // event is still posted.
    switch (notify.type()) {
        case WeddingRoom::GUEST_CAME:
        case WeddingRoom::GUEST_LEFT:
            room->friends = now.friends;
            break;
        case WeddingRoom::GIFT:
            room->guest_diamond_list = now.guest_diamond_list;
            break;
        case WeddingRoom::ENVELOPES:
            room->hongbao = now.hongbao;
            room->send_hongbao_time = now.send_hongbao_time;
            break;
        case WeddingRoom::VOWS:
            room->status = now.status;
            break;
        case WeddingRoom::CLOSED:
            // The record is empty when the event goes out, so listeners must learn of the closed
            // room from the notify.
            room.reset();
            break;
    }
    ixo.evt->post(MARRIAGE_CHURCH, {notify});
}

}  // namespace

// The keywords are matched with what the server sends, so their spelling must stay as it is,
// however odd.
void hearSocialPushes() {
    nets.addHandle("chat.notify", [](const pb::ChatNotify& notify) { ixo.chat->receive(notify); });
    nets.addHandle("friend.notify",
                   [](const pb::FriendNotify& notify) { ixo.friends->receive(notify); });
    nets.addHandle("guild.data.notify", syncMembers);
    nets.addHandle("guild.pvp.move.notify", war::onGuildPvpMove);
    nets.addHandle("guild.pvp.battle.notify", war::onGuildPvpBattle);
    nets.addHandle("guild.pve.notify", stagesChanged);
    nets.addHandle("guild.artifact.allot.notify", artifactLent);
    nets.addHandle("guild.artifact.change.notify", [](const pb::GroupArtifactChangeNotify& notify) {
        ixo.user->guild.syncGroupArtifactCell(parseGroupArtifactCell(notify.artifactcell()));
    });
    nets.addHandle("groupbattle.update", [](const pb::RoomUpdateNotify& notify) {
        ixo.evt->post(UPDATE_GROUPBATTLE, {notify});
    });
    nets.addHandle("groupbattle.p2pupdate", [](const pb::P2pBattleUpdateNotify& notify) {
        ixo.evt->post(BATTLE_FORMTEAM_EVENT, {notify});
    });
    nets.addHandle("groupbattle.inviteNodify", invited);
    // Both marriage messages share one template; it relies on the two types having the same
    // fields.
    nets.addHandle("marriage.propose.notify", marriageMessage<pb::ProposeNotify>);
    nets.addHandle("marriage.start.notify", marriageMessage<pb::WeddingNotify>);
    nets.addHandle("marriage.lihun.notiy", divorced);
    nets.addHandle("marriage.church.notify", churchChanged);
}

}  // namespace game
