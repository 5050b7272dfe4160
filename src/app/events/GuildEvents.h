#pragma once

#include <string>
#include <vector>

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of the player's guild.
namespace game {

/// The player's own part in it: membership, counters, lent artifacts.
inline constexpr Event<> GUILD_DATA_CHANGED{"guild.data.changed", channel::GUILD};
/// The guild itself: its name, notice, level or members.
inline constexpr Event<> GUILD_CHANGED{"guild.changed", channel::GUILD};
inline constexpr Event<> GUILD_LEAVE{"guild.leave", channel::GUILD};
/// A building has grown.
inline constexpr Event<> GUILD_ATTRI_CHANGED{"guild.attri.changed", channel::GUILD};
/// Somebody fights in the guild's campaign.
inline constexpr Event<> GUILD_INBATTLE_CHANGED{"guild.inbattle.changed", channel::GUILD};
inline constexpr Event<> GUILD_BOOTY_CELL_CHANGED{"guild.bootycell.synced", channel::GUILD};
inline constexpr Event<> GUILD_ARTIFACT_CELL_CHANGED{"guild.artifact.synced", channel::GUILD};
/// News from the territory war, each a line of rich text.
inline constexpr Event<std::vector<std::string>> GUILD_FIGHT_NOTIFY{"guild.fight.notify",
                                                                    channel::GUILD};

}  // namespace game
