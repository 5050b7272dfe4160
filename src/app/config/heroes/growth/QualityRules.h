#pragma once

#include "app/config/heroes/Units.h"
#include "app/config/heroes/growth/Evolve.h"
#include "app/config/table/Tables.h"

/// The quality steps of the leader and of pets: what they ask for and cost.
namespace game {

constexpr int MAX_EVOLVE = 31;
/// The last quality step of a leader without a calling.
constexpr int NOVICE_EVOLVE = 3;

/// The step from a quality to the next, null where there is none.
const EvolveRow* evolveStep(const Tables& tables, Grower who, Job job, int aptitude, int evolve);
/// Somebody who wants the next quality step.
struct Evolver {
    Grower who = Grower::PET;
    Job job = Job::GENERAL;
    int aptitude = 0;
    int level = 0;
    int evolve = 1;
    int form = 0;  ///< of a leader's calling
};
/// The step, when it can be bought now with what is held (coins count as an item); else null. A
/// step that a leader takes by a task can't be bought.
const EvolveRow* affordableEvolveStep(const Tables& tables, const Evolver& evolver,
                                      const Holdings& held);
/// What all steps up to a quality have cost.
std::vector<ItemCount> evolveSpent(const Tables& tables, Grower who, Job job, int aptitude,
                                   int evolve);

}  // namespace game
