#pragma once

#include "app/config/goods/MeltingRules.h"
#include "app/model/heroes/CharacterRecord.h"

/// A pet starts afresh in the smelter: it is as on its first day, and much of what its growth has
/// cost comes back. Growing on beyond level 100 is another thing, the rebirth (GrowthPlans.h).
namespace game {

inline constexpr std::array<ReturnRate, 3> FRESH_START_RATES{
    {{50, 0, "smelt.rebirth_returns_half"},
     {80, 100, "smelt.rebirth_returns_most"},
     {100, 200, "smelt.rebirth_returns_all"}}};

/// What a pet's quality, levels, skills and talents have cost, each item once. Throws when
/// the tables lack a price, so that nothing is given up for less than it is worth.
std::vector<ItemCount> freshStartReturn(const Tables& tables, const CharacterRecord& pet);

}  // namespace game
