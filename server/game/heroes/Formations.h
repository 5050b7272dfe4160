#pragma once

#include "app/combat/Team.h"
#include "app/config/battle/BattleType.h"
#include "app/config/heroes/TeamRules.h"
#include "server/game/Role.h"

/// A role's formations and power, and its heroes as the records that `game::combat` takes.
namespace server {

using game::TEAM_PLACES;

/// Where the formation for an occasion is kept; the campaign's serves those that have none.
pb::Zhenxing& savedFormation(Role& role, game::BattleType type);
/// The formation that goes into a fight: the campaign's, as long as the player has set no other.
const pb::Zhenxing& formationOf(const Role& role, game::BattleType type = game::BattleType::PVE);

/// `hero` is LEADER or a pet; refuses when the role hasn't got it.
game::CharacterRecord recordOf(const Role& role, int64_t hero);
/// What all of a role's heroes owe to achievements, guild, heirlooms, marriage and cards.
game::Account accountOf(const Role& role);

/// The heroes of a formation as one side of a fight.
game::combat::Team teamOf(const Role& role, game::BattleType type = game::BattleType::PVE);

/// Works out the bonds and the power of all heroes and formations anew, and pushes the bonds and
/// formations that have changed. To be called after any change that makes a hero stronger or
/// weaker or alters a formation, before the hero is copied into the reply.
void updatePower(Role& role);

}  // namespace server
