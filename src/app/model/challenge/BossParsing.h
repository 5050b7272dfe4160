/*
 * Declares the parsers that turn boss messages into model structs; the message classes are only
 * forward declared, so including this doesn't pull in the protobuf headers.
 */
#pragma once

#include "app/model/challenge/BossFight.h"

namespace pb {
class BossAttr;
class BossBlow;
class DamageRank;
class DevilTrialRank;
class RoleWorldBoss;
class WorldBoss;
}  // namespace pb

namespace game {

BossAttr parseWorldBossAttr(const pb::BossAttr& attr);
WorldBoss parseWorldBossInfo(const pb::WorldBoss& message);
RoleWorldBoss parseRoleWBInfo(const pb::RoleWorldBoss& message);
BossBlow parseWBRoleDamageInfo(const pb::BossBlow& message);

DamageRanking parseWorldBossRankInfo(const pb::DamageRank& ranking);
DamageRanking parseDevilTrialRankInfo(const pb::DevilTrialRank& ranking);

}  // namespace game
