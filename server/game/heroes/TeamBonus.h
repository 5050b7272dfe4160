#pragma once

#include <vector>

#include "app/config/table/Values.h"
#include "server/game/Role.h"

namespace server {

/// The part of the team's bonus that one source gives, such as
/// `&pb::TeamAttrBonus::mutable_achv`.
using BonusSource = pb::AttrBonus* (pb::TeamAttrBonus::*)();

/// Sets what a source adds to all heroes. If that is a change, the total and the power follow and
/// the player is told.
void setTeamBonus(Role& role, BonusSource source, const std::vector<game::AttrAmount>& amounts);

}  // namespace server
