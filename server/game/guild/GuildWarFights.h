#pragma once

#include <vector>

#include "proto/fights.pb.h"
#include "server/game/guild/GuildWarriors.h"

/// The fights of a guild war: who can be attacked, what points a fight brings, and who hears of it.
namespace server {

/// Those of the other side who have arrived in his field and are alive.
std::vector<Warrior*> foesOf(const World& world, GuildWar& war, const Warrior& warrior);
/// The guardian of an attacker's field while he stands; then its gate, once no defender is left to
/// fight there. Otherwise 0.
int64_t guardToFight(const World& world, GuildWar& war, const Warrior& warrior);

/// These fight it out and tell everybody. Wounds stay; the loser goes to the cemetery.
pb::GroupFightBattleResp attack(World& world, GuildWar& war, Warrior& attacker, Warrior& foe);
pb::GroupFightBattleResp attack(World& world, GuildWar& war, Warrior& attacker, int64_t npc);

}  // namespace server
