#pragma once

#include <span>
#include <string>
#include <vector>

#include "app/combat/record/BattleRecord.h"

namespace game::battle {

/// The files that a battle shows, as a Preloader takes them. The voices and the sounds of its
/// skills are added to those that `ixo.audio` preloads. Throws when a unit's row is missing.
std::vector<std::string> collectAssets(int map, std::span<const combat::Preview> units);

}  // namespace game::battle
