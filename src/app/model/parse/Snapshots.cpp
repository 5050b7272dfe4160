/*
 * Builds snapshots of players from messages: parseSnapData does the work for both
 * parseRoleBaseInfo, which adds the username, and parseSnaps, which fills the account's slots and
 * its client details.
 */
#include "app/model/parse/Snapshots.h"

#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/parse/Take.h"
#include "proto/snapshot.pb.h"

namespace game {

RoleSnapshot parseSnapData(const pb::Snapshot& message) {
    RoleSnapshot snap;
    TAKE(snap, message, image, level, star, evolve, reincarnat_lev, power, leader_power, nickname,
         vip_level, pvp_power, pvp_roles, group_id, group_name, group_icon);
    snap.equip_list = parseEquipPosList(message.equip_list());
    snap.artifact_list = parseEach(message.artifact_list(), [](const auto& worn) {
        RoleSnapshot::Artifact artifact;
        TAKE(artifact, worn, guid, id, level, is_show, expire);
        return artifact;
    });
    return snap;
}

RoleBaseInfo parseRoleBaseInfo(const pb::RoleBaseInfo& role) {
    return {role.username(), parseSnapData(role.snap())};
}

void parseSnaps(const pb::RoleSnaps& message) {
    UserData& account = ixo.user->user;
    account.snaps = parseEach(message.snap_list(), [](const pb::RoleSnaps::Slot& sent) {
        UserData::RoleSlot slot;
        TAKE(slot, sent, last_login_time);
        // A slot without data still gets its entry, so positions in snaps match those in the
        // message.
        if (sent.has_data()) slot.data = parseSnapData(sent.data());
        return slot;
    });
    // blocked is overwritten even when it isn't sent, while the client's details stay unless
    // client_info comes.
    TAKE(account, message, blocked);
    if (message.has_client_info()) TAKE(account, message.client_info(), client_ver, ip, mcc);
}

}  // namespace game
