#pragma once

#include <limits>

#include "app/model/guild/GuildTerritory.h"
#include "proto/server_guild_war.pb.h"
#include "server/game/guild/Guilds.h"

namespace game {
struct StageRow;
}

/// The wars for the guilds' territories, by the same rules for real and made-up players. A war is
/// kept from the moment somebody comes to it until midnight.
namespace server {

using game::PvpField;
using saved::GuildWar;

inline constexpr int ANY_LEVEL = std::numeric_limits<int>::max();

/// Null while nobody has come.
const GuildWar* findWar(const World& world, int64_t territory);
/// Today's; the first call puts up gates and guardians, and calls the made-up members up to a level
/// to arms.
GuildWar& warFor(World& world, const Guild& owner, int highestLevel = ANY_LEVEL);
/// Makes a guild an attacker. Its made-up members up to a level come at once.
void declareWar(World& world, GuildWar& war, const Guild& attacker, int highestLevel);
/// It has begun, its time isn't up, and the last gate stands.
bool isRaging(const World& world, const GuildWar& war);
/// Sends away whoever has left his guild, and pays the rewards once the war is decided.
void referee(World& world, GuildWar& war);
/// All the diamonds of a guild's welfare, of which attackers may win a part.
int64_t diamondPool(const World& world, const Guild& guild);

// ---- Gates and guardians

/// Null when the field has none, or it has fallen.
const pb::GroupGuard* standingGate(const GuildWar& war, PvpField field);
const pb::GroupGuard* standingGuardian(const GuildWar& war, PvpField field);
/// A stage on which the guard stands alone, as strong as the guild has made it.
game::StageRow stageOf(const game::Tables& tables, const pb::GroupGuard& guard);

}  // namespace server
