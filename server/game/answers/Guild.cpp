// Guilds. So far nobody is in one.
#include "proto/guild_hall.pb.h"
#include "server/game/Answers.h"
#include "server/game/Role.h"

namespace server {

namespace {

pb::GetGroupResp getGuild(const Role& role) {
    pb::GetGroupResp resp;
    *resp.mutable_role_group_data() = role.data().group_data();
    return resp;
}

const Answers guildAnswers{{"guild.get", getGuild}};

}  // namespace

}  // namespace server
