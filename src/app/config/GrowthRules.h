#pragma once

#include "app/config/BaoBao_Rising_Star.h"
#include "app/config/Evolve.h"
#include "app/config/Tables.h"
#include "app/config/Units.h"

/// What the stars and the quality steps of the leader and of pets cost.
namespace game {

constexpr int MAX_STAR = 7;
constexpr int MAX_EVOLVE = 31;

/// The price of the next star, nothing at the last one.
StarCost starCost(const Tables& tables, int aptitude, int star);

enum class Grower { LEADER = 1, PET = 2 };
/// The step from a quality to the next, null where there is none.
const EvolveRow* evolveStep(const Tables& tables, Grower who, Job job, int aptitude, int evolve);
/// What all steps up to a quality have cost.
std::vector<ItemCount> evolveSpent(const Tables& tables, Grower who, Job job, int aptitude,
                                   int evolve);

}  // namespace game
