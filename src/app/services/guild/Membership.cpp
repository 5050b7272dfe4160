/*
 * Leads the player into the guild and keeps the local copy in step with what the server pushes
 * about the members. Both ways write to the guild data and to the membership in the player's role,
 * so the two have to agree on id and name. A push is worked through in order: group data, removal,
 * change of post, new member, and last the player's own leaving.
 */
#include "app/services/guild/Membership.h"

#include <utility>

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildData.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/guild/Options.h"
#include "proto/guild_hall.pb.h"

namespace game {

namespace {

void changePost(GuildData& guild, const pb::GroupDataNotify::StatusChange& news) {
    const std::string& before = news.old_username();
    if (news.opr_type() == NEW_DEPUTY)
        guild.appoint(GuildOffice::DEPUTY, news.new_username(), before);
    if (news.opr_type() == NEW_MASTER)
        guild.appoint(GuildOffice::MASTER, news.new_username(), before);
    // A removal counts just while the named member still holds the post, so a late notice can't
    // unseat a successor.
    if (news.opr_type() == NO_DEPUTY && before == guild.data->deputy.username)
        guild.appoint(GuildOffice::DEPUTY, "", before);
}

/// The player may just have been taken in, or his guild has a new name.
void takeMembership(const GuildData& guild) {
    if (!guild.getRole(ixo.user->role.username) || !guild.data->groupid) return;
    RoleGuild& membership = ixo.user->role.group_data;
    membership.groupid = guild.data->groupid;
    membership.name = guild.data->name;
}

}  // namespace

void openGuild() {
    const std::string scene = ixo.game->currentSceneName();
    sendRequest("guild.get", {}, {}, [scene](const pb::GetGroupResp& resp) {
        UserInfoCache& user = *ixo.user;
        if (resp.has_group_info()) user.guild.sync(parseGroup(resp.group_info()));
        if (resp.has_role_group_data())
            user.role.group_data = parseGroupData(resp.role_group_data());
        // The reply's data is kept in any case, but a player who has moved on meanwhile gets no
        // screen.
        if (!ixo.game->inScene(scene)) return;
        if (user.guild.inGuild())
            ixo.game->openScene(guild::GUILD);
        else
            ixo.game->openUI(guild::GUILD_LIST);
    });
}

void syncMembers(const pb::GroupDataNotify& notify) {
    GuildData& guild = ixo.user->guild;
    if (notify.has_group_info()) {
        guild.syncPart(notify.group_info());
        takeMembership(guild);
    }
    const std::string& kicked = notify.gkick_role().kicked_username();
    if (guild.data) {
        guild.data->takeOut(kicked);
        changePost(guild, notify.gstatus_change());
        // The group data in this same push may already list the newcomer, who must not appear
        // twice.
        if (notify.has_new_join_role() && !guild.getRole(notify.new_join_role().username()))
            guild.data->role_list.push_back(parseGroupRole(notify.new_join_role()));
    }
    // A push without a kick yields an empty name here. Leaving comes before GUILD_CHANGED, so its
    // listeners find the membership already gone.
    if ((!kicked.empty() && isPlayer(kicked)) || notify.disband() == 1) leaveGuild();
    ixo.evt->post(GUILD_CHANGED);
}

void leaveGuild() {
    GuildData& guild = ixo.user->guild;
    // Without its territory the war's screen would take the war for won by the defenders.
    auto territory = guild.territory;
    // The local pointer carries the territory past this call; it goes back for the event's
    // listeners and is let go after them.
    guild.dropMembership();
    guild.territory = std::move(territory);
    ixo.evt->post(ixo.game->inScene(guild::GUILD) ? GUILD_LEAVE : GUILD_FIGHT_INTERRUPT);
    guild.territory.reset();
}

}  // namespace game
