// The page of guild members that the group battle and a wedding invite from.
#include "proto/groupbattle.pb.h"
#include "server/game/Answers.h"
#include "server/game/Guilds.h"
#include "server/game/Snapshots.h"

namespace server {

namespace {

/// The others, for invitations. Made-up members are always about.
pb::GroupMemberListResp pageOfMembers(const Role& role, const pb::GroupMemberListReq& req) {
    pb::GroupMemberListResp resp;
    for (const Role* other : membersOf(role.world, guildOf(role))) {
        const bool about = other->online() || other->madeUp();
        if (other == &role || other->level() < req.option().level() ||
            (req.option().online() && !about))
            continue;
        resp.set_total(resp.total() + 1);
        if (resp.total() <= req.start() || resp.list_size() >= req.num()) continue;
        const pb::Snapshot snap = snapshotOf(*other);
        pb::GroupMemberListResp::Member& member = *resp.add_list();
        member.set_username(other->username());
        member.set_nickname(snap.nickname());
        member.set_image(snap.image());
        member.set_level(snap.level());
        member.set_power(snap.power());
        member.set_evolve(snap.evolve());
        member.set_vip(snap.vip_level());
        member.set_last_act(role.now() - lastSeen(*other));
    }
    return resp;
}

const Answers groupBattleAnswers{{"groupbattle.getgroupplayer", pageOfMembers}};

}  // namespace

}  // namespace server
