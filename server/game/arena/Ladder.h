#pragma once

#include <string>

#include "proto/battle.pb.h"
#include "server/game/Role.h"

/// The arena's ladder. Made-up players stand on the ranks that suit them, robots on all others.
namespace server {

/// The user name of whoever holds a rank.
std::string holderOf(World& world, int rank);
/// 0 for somebody who isn't on the ladder.
int rankOf(const World& world, const std::string& username);
/// Where those stand who are as strong as this role's arena team.
int suitedRank(const Role& role);

/// He takes the rank, and its holder takes his; or, if he had none, pushes a robot further down off
/// the ladder.
void climbTo(World& world, const std::string& username, int rank);

struct Duel {
    pb::BattleRecord rcd;
    bool won = false;  ///< by the attacker
};
/// Fights it out. An attacker who beats somebody above him climbs there, and real players keep the
/// fight among their records.
Duel duel(World& world, const std::string& attacker, const std::string& defender);

}  // namespace server
