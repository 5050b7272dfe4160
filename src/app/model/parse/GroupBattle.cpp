/*
 * Turns the messages of group battles into rooms and invitations. A room is built anew from each
 * message, but the players' details may be left out of it, so they are carried over from the room
 * known before.
 */
#include "app/model/parse/GroupBattle.h"

#include "app/model/parse/Snapshots.h"
#include "app/model/parse/Take.h"
#include "proto/groupbattle.pb.h"

namespace game {

GroupBattleRoom parseGroupBattleRoom(const pb::GroupBattleRoom& message,
                                     const GroupBattleRoom& known) {
    GroupBattleRoom room;
    TAKE(room, message, guid, master, status, stage_id);
    TAKE(room, message.settings(), anti_auto_join);
    room.player_list = parseEach(message.player_list(), [&](const auto& sent) {
        GroupBattleRoom::Player player;
        TAKE(player, sent, uid, ready, pos);
        // Matched by uid, as places may change. This comes before the data sent, so that newer
        // details replace the old ones.
        for (const GroupBattleRoom::Player& before : known.player_list)
            if (before.uid == player.uid) player.data = before.data;
        if (sent.has_data()) player.data = parseSnapData(sent.data());
        return player;
    });
    room.reward_list = parseEach(message.reward_list(), [](const auto& sent) {
        GroupBattleRoom::Card card;
        TAKE(card, sent, uid, nickname, id, num);
        return card;
    });
    return room;
}

GroupBattleInvitation parseGroupBattleInvitation(const pb::RoomInviteNotify& message) {
    GroupBattleInvitation invitation;
    TAKE(invitation, message, inviter_uid, type);
    invitation.inviter = parseSnapData(message.inviter());
    take(invitation.leader_power, message.inviter().leader_power());
    // No earlier room is passed in, so the players have only the details that come with the
    // invitation.
    invitation.room = parseGroupBattleRoom(message.room());
    return invitation;
}

}  // namespace game
