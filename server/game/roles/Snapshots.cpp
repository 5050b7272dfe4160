/*
 * Copies what others may see of a role out of its data into separate messages. snapshotOf is the
 * base: baseInfoOf adds the user name to it, and blowOf takes the VIP level from it. The results
 * are copies, so later changes to the role don't reach them.
 */
#include "server/game/roles/Snapshots.h"

#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

void addGuild(pb::Snapshot& snap, const pb::RoleGroupData& guild, const pb::Leader& leader) {
    snap.set_group_id(guild.groupid());
    snap.set_group_name(guild.name());
    snap.set_group_icon(guild.icon());
    // The leader's data says which artifacts he wears and shows; id, level and expiry come from
    // the guild's list, matched by guid. A worn artifact that the guild doesn't list is left out.
    for (const auto& worn : leader.artifact_data().equip_artifact_list()) {
        const auto lent =
            std::ranges::find(guild.artifact_list(), worn.guid(), &pb::GroupArtifact::guid);
        if (lent == guild.artifact_list().end()) continue;
        pb::Snapshot::Artifact& artifact = *snap.add_artifact_list();
        artifact.set_guid(lent->guid());
        artifact.set_id(lent->id());
        artifact.set_level(lent->level());
        artifact.set_expire(lent->expire());
        artifact.set_is_show(worn.is_show());
    }
}

}  // namespace

pb::Snapshot snapshotOf(const Role& role) {
    const pb::RoleData& data = role.data();
    const pb::Leader& leader = data.leader();
    const pb::Zhenxing& arena = formationOf(role, game::BattleType::PVP);
    pb::Snapshot snap;
    snap.set_nickname(data.nickname());
    snap.set_vip_level(data.vip_info().vip_level());
    snap.set_image(leader.id());
    snap.set_level(leader.level());
    snap.set_star(leader.star());
    snap.set_evolve(leader.evolve());
    snap.set_leader_power(leader.power());
    *snap.mutable_reincarnat_lev() = leader.reincarnat_lev();
    *snap.mutable_equip_list() = leader.equip_list();
    // This is the power of the formation that formationOf gives without a battle type; the next
    // two fields describe the arena's.
    snap.set_power(formationOf(role).power());
    snap.set_pvp_power(arena.power());
    *snap.mutable_pvp_roles() = arena.role_list();
    // A group id of 0 means no guild, and the guild's fields stay unset.
    if (data.group_data().groupid()) addGuild(snap, data.group_data(), leader);
    return snap;
}

pb::RoleBaseInfo baseInfoOf(const Role& role) {
    pb::RoleBaseInfo info;
    info.set_username(role.username());
    *info.mutable_snap() = snapshotOf(role);
    return info;
}

google::protobuf::RepeatedPtrField<pb::ZhenxingPet> petsOf(const Role& role,
                                                           const pb::Zhenxing& formation) {
    google::protobuf::RepeatedPtrField<pb::ZhenxingPet> pets;
    for (const int64_t id : formation.role_list()) {
        // Entries without a pet of this role, such as the 0 of an empty place, are dropped, so the
        // result may be shorter than the formation and doesn't tell who stands where.
        const pb::Pet* pet = findPet(role, id);
        if (!pet) continue;
        pb::ZhenxingPet& member = *pets.Add();
        member.set_id(id);
        member.set_level(pet->level());
        member.set_star(pet->star());
        member.set_evolve(pet->evolve());
    }
    return pets;
}

pb::BossBlow blowOf(const Role& role, int64_t damage) {
    pb::BossBlow blow;
    blow.set_username(role.username());
    blow.set_nickname(role.nickname());
    blow.set_vip(snapshotOf(role).vip_level());
    blow.set_image(role.data().leader().id());
    blow.set_level(role.level());
    blow.set_damage(damage);
    blow.set_time(role.now());
    return blow;
}

}  // namespace server
