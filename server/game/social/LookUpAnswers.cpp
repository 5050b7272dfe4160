/*
 * Answers two lookups about another player or robot: a profile, and a single pet. Both find the
 * role by username through `playerOrRobot`, copy parts of its stored data into the reply, and end
 * in `addAccount`, which adds the same account-wide data to either reply. The role is held as
 * const, so a lookup writes nothing to it.
 */
#include "proto/lookup.pb.h"
#include "server/game/Answers.h"
#include "server/game/arena/Robots.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Snapshots.h"

namespace server {

namespace {

/// What a hero's attributes are worked out from, beside the hero.
template <class Response>
void addAccount(Response& resp, const pb::RoleData& data) {
    // Cards that are not in use stay out of the reply.
    for (const pb::Card& card : data.card_list())
        if (card.used()) *resp.add_card_list() = card;
    *resp.mutable_attr_bonus() = data.attr_bonus();
    *resp.mutable_group_data() = data.group_data();
    *resp.mutable_inherit_list() = data.inherit_list();
}

pb::GetRoleBaseResp lookUpRole(const Role& asker, const pb::GetRoleBaseReq& req) {
    const Role& role = playerOrRobot(asker.world, req.username());
    const pb::RoleData& data = role.data();
    pb::GetRoleBaseResp resp;
    resp.set_nickname(data.nickname());
    resp.set_vip_level(data.vip_info().vip_level());
    *resp.mutable_leader() = data.leader();
    *resp.mutable_zhenxing() = formationOf(role);
    *resp.mutable_pets() = petsOf(role, resp.zhenxing());
    // A group id of 0 means no group, and the name and icon then stay unset.
    if (data.group_data().groupid()) {
        resp.set_groupname(data.group_data().name());
        resp.set_groupicon(data.group_data().icon());
    }
    if (data.has_marrydata()) *resp.mutable_marrydata() = data.marrydata();
    addAccount(resp, data);
    return resp;
}

pb::GetRolePetResp lookUpPet(const Role& asker, const pb::GetRolePetReq& req) {
    const Role& role = playerOrRobot(asker.world, req.username());
    const pb::Pet* pet = findPet(role, req.petid());
    // `petid` comes from the client, so the pointer may be null and must be checked before the
    // copy below.
    require(pet, "That player has no such companion.");
    pb::GetRolePetResp resp;
    *resp.mutable_pet() = *pet;
    addAccount(resp, role.data());
    return resp;
}

const Answers lookUpAnswers{
    {"role.get.base", lookUpRole},
    {"role.get.pet", lookUpPet},
};

}  // namespace

}  // namespace server
