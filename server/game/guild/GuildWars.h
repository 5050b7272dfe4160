#pragma once

#include <limits>
#include <string>
#include <vector>

#include "app/model/guild/GuildTerritory.h"
#include "proto/fights.pb.h"
#include "proto/server_guild_war.pb.h"
#include "server/game/guild/Guilds.h"

/// The wars for the guilds' territories, by the same rules for real and made-up players. A war is
/// kept from the moment somebody comes to it until midnight.
namespace server {

using game::PvpField;
using saved::GuildWar;
using Warrior = GuildWar::Fighter;

inline constexpr int ANY_LEVEL = std::numeric_limits<int>::max();

// ---- Wars

/// Null while nobody has come.
const GuildWar* findWar(const World& world, int64_t territory);
/// Today's; the first call puts up gates and guardians, and calls the made-up members up to a level
/// to arms.
GuildWar& warFor(World& world, const Guild& owner, int highestLevel = ANY_LEVEL);
/// It has begun, its time isn't up, and the last gate stands.
bool isRaging(const World& world, const GuildWar& war);
/// Sends away whoever has left his guild, and pays the rewards once the war is decided.
void referee(World& world, GuildWar& war);
/// All the diamonds of a guild's welfare, of which attackers may win a part.
int64_t diamondPool(const World& world, const Guild& guild);

// ---- Who takes part

/// Null for somebody who hasn't joined.
const Warrior* findWarrior(const GuildWar& war, const std::string& username);
Warrior* findWarrior(GuildWar& war, const std::string& username);
/// Null when the role takes no part in the war for a territory, or has left his guild since.
const Warrior* partOf(const Role& role, int64_t territory);
/// He stands in no field yet.
Warrior& enlist(GuildWar& war, const Role& role);
/// Makes a guild an attacker. Its made-up members up to a level come at once.
void declareWar(World& world, GuildWar& war, const Guild& attacker, int highestLevel);

bool defends(const GuildWar& war, const Warrior& warrior);
PvpField fieldOf(const Warrior& warrior);
bool isTravelling(const World& world, const Warrior& warrior);
bool isDead(const World& world, const Warrior& warrior);
/// One side, the greatest contribution first.
std::vector<const Warrior*> ranking(const GuildWar& war, bool defenders);
/// On his side, from 1.
int rankOf(const GuildWar& war, const Warrior& warrior);

// ---- Moving

/// Its gate stands, and for an attacker who wants to the base one of the others has fallen.
bool mayEnter(const GuildWar& war, const Warrior& warrior, PvpField field);
/// Tells all others.
void march(World& world, GuildWar& war, Warrior& warrior, PvpField field);
/// At once. Tells him too.
void revive(World& world, GuildWar& war, Warrior& warrior);

// ---- Fighting

/// Those of the other side who have arrived in his field and are alive.
std::vector<Warrior*> foesOf(const World& world, GuildWar& war, const Warrior& warrior);
/// The guardian of an attacker's field while he stands; then its gate, once no defender is left to
/// fight there. Otherwise 0.
int64_t guardToFight(const World& world, GuildWar& war, const Warrior& warrior);

/// These fight it out and tell everybody. Wounds stay; the loser goes to the cemetery.
pb::GroupFightBattleResp attack(World& world, GuildWar& war, Warrior& attacker, Warrior& foe);
pb::GroupFightBattleResp attack(World& world, GuildWar& war, Warrior& attacker, int64_t guard);

// ---- Made-up players

/// Made-up players above this level would be too much for a guild, and stay out of its wars.
int fairLevelAgainst(World& world, const Guild& guild);
/// A made-up guild attacks each guild of a real player whose hour has come.
void besiegeRealGuilds(World& world);
/// One second of their moving and fighting.
void letMadeUpFight(World& world, GuildWar& war);

}  // namespace server
