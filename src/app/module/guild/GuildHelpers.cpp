/*
 * Gives the guild's screens short ways to the player's guild records, and turns offices, war times
 * and members into what they show. The readers go to the shared user data at each call and keep no
 * copy.
 */
#include "app/module/guild/GuildHelpers.h"

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/icons/Icons.h"

namespace game::guild {

GuildData& records() { return ixo.user->guild; }

const GuildSummary& summary() {
    // Static, so that the returned reference stays valid without a guild.
    static const GuildSummary NONE;
    return records().data ? *records().data : NONE;
}

RoleGuild& membership() { return ixo.user->role.group_data; }

bool may(GuildOffice least) { return records().getGuildPos() >= least; }

std::string officeName(GuildOffice office) {
    // The order must match the values of GuildOffice, which index it.
    constexpr TextName NAMES[] = {"guild.rank_member", "guild.rank_deputy", "guild.rank_master"};
    return ixo.text(NAMES[int(office)]);
}

std::string warWindowFrom(int hour, int minute, std::string_view dash) {
    // GH_PVP_TIME is in seconds: 1800 from 20:45 makes 45 + 30 = 75 minutes, shown as 20 + 1 hours
    // and 15 minutes.
    const int end = minute + ixo.data->constants().GH_PVP_TIME / 60;
    return formatText("%02d:%02d%s%02d:%02d", hour, minute, dash, hour + end / 60, end % 60);
}

std::string warWindow(int index, std::string_view dash) {
    const std::vector<TimeOfDay>& times = ixo.data->constants().GH_PVP_OPENTIME;
    // Checked while still signed, before the cast to size_t.
    if (index < 1 || index > std::ssize(times)) return "-";
    return warWindowFrom(times[size_t(index - 1)].hour, times[size_t(index - 1)].min, dash);
}

void showRecipient(View& cell, const GuildMember& member) {
    write(cell, "pos", officeName(member.pos));
    common::charIconIn(cell.get("head"), {.data = headOf(member)});
    write(cell, "name", member.nickname);
    showPower(cell.get("power"), member.power);
}

}  // namespace game::guild
