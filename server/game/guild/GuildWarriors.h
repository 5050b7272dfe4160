#pragma once

#include <string>
#include <vector>

#include "app/combat/Team.h"
#include "server/game/guild/GuildWars.h"

/// Who takes part in a guild war: where he stands or goes, and whether he has fallen.
namespace server {

using Warrior = GuildWar::Fighter;

// ---- Who takes part

/// Null for somebody who hasn't joined.
const Warrior* findWarrior(const GuildWar& war, const std::string& username);
Warrior* findWarrior(GuildWar& war, const std::string& username);
/// Null when the role takes no part in the war for a territory, or has left his guild since.
const Warrior* partOf(const Role& role, int64_t territory);
/// He stands in no field yet.
Warrior& enlist(GuildWar& war, const Role& role);
/// Enlists a guild's made-up members up to a level.
void muster(World& world, GuildWar& war, const Guild& guild, int highestLevel);

const std::string& nameOf(const Warrior& warrior);
/// He is still in the guild for which he came.
bool isLoyal(const Role& role, const Warrior& warrior);
bool defends(const GuildWar& war, const Warrior& warrior);
/// Whoever has emptied his formation since he came stands there alone.
game::combat::Team warTeamOf(const Role& role);
/// One side, the greatest contribution first.
std::vector<const Warrior*> ranking(const GuildWar& war, bool defenders);
/// On his side, from 1.
int rankOf(const GuildWar& war, const Warrior& warrior);

// ---- Moving

PvpField fieldOf(const Warrior& warrior);
bool isTravelling(const World& world, const Warrior& warrior);
/// Its gate stands, and for an attacker who wants to the base one of the others has fallen.
bool mayEnter(const GuildWar& war, const Warrior& warrior, PvpField field);
/// Tells all others.
void march(World& world, GuildWar& war, Warrior& warrior, PvpField field);

// ---- Falling

bool isDead(const World& world, const Warrior& warrior);
/// The loser of a fight goes to the cemetery. Tells nobody.
void carryOff(const World& world, Warrior& loser);
/// At once. Tells him too.
void revive(World& world, GuildWar& war, Warrior& warrior);

}  // namespace server
