#pragma once

#include <string>
#include <vector>

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of the player's guild.
namespace game {

struct GuildFighter;

/// The player's own part in it: membership, counters, lent artifacts.
inline constexpr Event<> GUILD_DATA_CHANGED{"guild.data.changed", channel::GUILD};
/// The guild itself: its name, notice, level or members.
inline constexpr Event<> GUILD_CHANGED{"guild.changed", channel::GUILD};
/// The player was thrown out, or the guild is no more: in the guild's own scene, and in any other.
/// The territory is still held while either is posted.
inline constexpr Event<> GUILD_LEAVE{"guild.leave", channel::GUILD};
inline constexpr Event<> GUILD_FIGHT_INTERRUPT{"guild.fight.interrupt", channel::GUILD};
/// A building has grown.
inline constexpr Event<> GUILD_ATTRI_CHANGED{"guild.attri.changed", channel::GUILD};
/// Somebody fights in the guild's campaign.
inline constexpr Event<> GUILD_INBATTLE_CHANGED{"guild.inbattle.changed", channel::GUILD};
inline constexpr Event<> GUILD_BOOTY_CELL_CHANGED{"guild.bootycell.synced", channel::GUILD};
inline constexpr Event<> GUILD_ARTIFACT_CELL_CHANGED{"guild.artifact.synced", channel::GUILD};
inline constexpr Event<> GUILD_WELFARE_REWARD_CHANGED{"guild.welfare.changed", channel::GUILD};

/// The war's schedule, `GuildData::pvp`.
inline constexpr Event<> GUILD_FIGHT_INFO_CHANGED{"guild.fight.info.changed", channel::GUILD};
/// Somebody has come into the player's field, or gone to another.
inline constexpr Event<GuildFighter> GUILD_FIGHT_FIELD_CHANGED{"guild.fight.field.changed",
                                                               channel::GUILD};
/// The server has moved the player, and the territory shows his new field.
inline constexpr Event<> GUILD_FIGHT_FORCE_FIELD_CHANGED{"guild.fight.force.field.changed",
                                                         channel::GUILD};
/// The life of fighters, gates or guardians.
inline constexpr Event<> GUILD_FIGHT_ROLE_CHANGED{"guild.fight.role.changed", channel::GUILD};
/// The last gate has fallen.
inline constexpr Event<> GUILD_FIGHT_END{"guild.fight.end", channel::GUILD};
/// News from the territory war, each a line of rich text.
inline constexpr Event<std::vector<std::string>> GUILD_FIGHT_NOTIFY{"guild.fight.notify",
                                                                    channel::GUILD};

}  // namespace game
