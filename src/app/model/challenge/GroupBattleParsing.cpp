/*
 * Converts rooms, invitations and counters of the group battle from the server's messages. A room
 * is built anew each time, and the one known before only fills in players whose data wasn't sent
 * again. The caller therefore has to hand over the last room, or those players lose their looks
 * and power.
 */
#include "app/model/challenge/GroupBattleParsing.h"

#include "app/model/parse/Snapshots.h"
#include "app/model/parse/Take.h"
#include "proto/groupbattle.pb.h"

namespace game {

GroupBattleRoom parseGroupBattleRoom(const pb::GroupBattleRoom& message,
                                     const GroupBattleRoom& known) {
    GroupBattleRoom room;
    TAKE(room, message, guid, master, status, stage_id);
    TAKE(room, message.settings(), anti_auto_join);
    // Kept as serialized bytes, so settings that the model doesn't read are still there when they
    // are sent back.
    room.settings = message.settings().SerializeAsString();
    room.player_list = parseEach(message.player_list(), [&](const auto& sent) {
        GroupBattleRoom::Player player;
        // uid has to be read before the search in the known room, which goes by it.
        TAKE(player, sent, uid, ready, pos);
        player.isNew = sent.has_data();
        if (player.isNew) {
            player.data = parseSnapData(sent.data());
            TAKE(player, sent.data(), leader_power);
        } else if (const GroupBattleRoom::Player* before = known.player(player.uid)) {
            // Copied, so the new room doesn't depend on the old one. Somebody who wasn't there
            // either is left with no data and a power of 0.
            player.data = before->data;
            player.leader_power = before->leader_power;
        }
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
    // No known room is given, so players sent without data stay without.
    invitation.room = parseGroupBattleRoom(message.room());
    return invitation;
}

GroupBattleData::Counters parseGroupBattleCounters(const pb::GroupBattleCounters& message) {
    GroupBattleData::Counters counters;
    TAKE(counters, message, flop_num, reward_num);
    return counters;
}

}  // namespace game
