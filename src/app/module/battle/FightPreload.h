#pragma once

#include <set>
#include <span>
#include <string>

#include "app/combat/record/BattleRecord.h"

namespace game::battle {

/// The skills that a unit may cast, some of them twice, and 0 for those that it lacks.
std::vector<int64_t> skillsOf(const combat::Preview& unit);

/// All that the views of these units may show, as a Preloader takes it: figures, cards, the effects
/// of their skills and of the buffs that these bring, numbers, bars and boxes. A fight whose files
/// are held loads nothing from disk. Throws when a unit's row is missing.
std::set<std::string> filesToPreload(std::span<const combat::Preview> units);

}  // namespace game::battle
