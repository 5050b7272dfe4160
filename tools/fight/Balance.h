#pragma once

#include <iosfwd>

#include "tools/fight/Trials.h"

/// Whether the campaign and its ruins suit the players who come to them: a team of a stage's level
/// wins it in most tries, in 15 to 70 seconds, and one twenty levels below loses.
namespace game::combat {

/// Prints a line for each stage and gives the number of those that don't suit.
int printBalance(std::ostream& out, Trials& trials, int seeds);

/// Searches the life and the attack that suit each stage's monsters, and prints them as the plan
/// tools/tables/plans/Tuning.tsv. It has other luck than printBalance.
void printTuning(std::ostream& out, Trials& trials, int seeds);

}  // namespace game::combat
