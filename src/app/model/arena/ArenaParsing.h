#pragma once

#include "app/model/arena/PvpData.h"

namespace pb {
class ArenaPageResp;
class LadderTarget;
}  // namespace pb

namespace game {

PvpData::Target parseLadderTarget(const pb::LadderTarget& target);
/// The player's own fights in the arena's cup.
void parseCupData(const pb::ArenaPageResp& page);

}  // namespace game
