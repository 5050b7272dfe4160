#pragma once

#include "app/config/heroes/growth/BaoBao_Rising_Star.h"
#include "app/config/table/Tables.h"

/// The stars of the leader and of pets.
namespace game {

struct CharacterRow;

constexpr int MAX_STAR = 7;

/// The price of the next star, nothing at the last one.
StarCost starCost(const Tables& tables, int aptitude, int star);
/// What the stars make of each level's growth: 1 with the first, and more with each other.
double starFactor(const CharacterRow& character, int star);

}  // namespace game
