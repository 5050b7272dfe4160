#pragma once

#include <iosfwd>

#include "tools/fight/Trials.h"

/// Whether the campaign and its ruins suit the players who come to them: their team wins a stage in
/// most tries, in 15 to 70 seconds, and one twenty levels below loses.
namespace game::combat {

/// The leader's level of those who come to a stage along the road. The first levels pass more
/// quickly than the stages that are made for them.
int levelOfComers(const Tables& tables, int64_t stage);

/// Prints a line for each stage and gives the number of those that don't suit.
int printBalance(std::ostream& out, Trials& trials, int seeds);

/// Prints the life and the attack of each stage's monsters as the plan
/// tools/tables/plans/Tuning.tsv: those that it has, and others that suit where they don't. It has
/// other luck than printBalance.
void printTuning(std::ostream& out, Trials& trials, int seeds);

}  // namespace game::combat
