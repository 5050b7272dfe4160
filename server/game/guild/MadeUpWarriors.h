#pragma once

#include "server/game/guild/GuildWars.h"

/// What made-up players do in the guilds' wars.
namespace server {

/// Made-up players above this level would be too much for a guild, and stay out of its wars.
int fairLevelAgainst(World& world, const Guild& guild);
/// A made-up guild attacks each guild of a real player whose hour has come.
void besiegeRealGuilds(World& world);
/// One second of their moving and fighting.
void letMadeUpFight(World& world, GuildWar& war);

}  // namespace server
