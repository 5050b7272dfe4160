#pragma once

namespace pb {
class GroupDataNotify;
}

/// What others do to the members of the player's guild.
namespace game {

/// The push "guild.data.notify". Posts GUILD_CHANGED.
void syncMembers(const pb::GroupDataNotify& notify);
/// The player was thrown out, or the guild is no more. Posts GUILD_LEAVE or GUILD_FIGHT_INTERRUPT.
void leaveGuild();

}  // namespace game
