#pragma once

namespace pb {
class GroupDataNotify;
}

/// The way into the player's guild, and what others do to its members.
namespace game {

/// Asks the server, and opens the guild's home; for a player without one, the list of guilds.
void openGuild();
/// The push "guild.data.notify". Posts GUILD_CHANGED.
void syncMembers(const pb::GroupDataNotify& notify);
/// The player was thrown out, or the guild is no more. Posts GUILD_LEAVE or GUILD_FIGHT_INTERRUPT.
void leaveGuild();

}  // namespace game
