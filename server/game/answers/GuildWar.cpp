// The guilds' war for territory.
#include "proto/guild_war.pb.h"
#include "server/game/Answers.h"
#include "server/game/Guilds.h"

namespace server {

namespace {

pb::GroupFightInfoResp schedule(const Role& role) {
    const Guild& guild = guildOf(role);
    pb::GroupFightInfoResp resp;
    *resp.mutable_groupfightinfo() = guild.defence();
    // Outside the defence time today's fight is taken out of the reply. The reply holds a copy, so
    // the guild's own record keeps it.
    if (!defenceTime(role.world, guild)) resp.mutable_groupfightinfo()->clear_today_fight_idx();
    return resp;
}

const Answers guildWarAnswers{{"guild.pvp.fetch", schedule}};

}  // namespace

}  // namespace server
