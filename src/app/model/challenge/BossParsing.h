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
WorldBoss parseWorldBossInfo(const pb::WorldBoss& boss);
RoleWorldBoss parseRoleWBInfo(const pb::RoleWorldBoss& own);
BossBlow parseWBRoleDamageInfo(const pb::BossBlow& blow);

DamageRanking parseWorldBossRankInfo(const pb::DamageRank& ranking);
DamageRanking parseDevilTrialRankInfo(const pb::DevilTrialRank& ranking);

}  // namespace game
