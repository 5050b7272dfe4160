#pragma once

#include <iosfwd>

#include "tools/fight/Trials.h"

/// Whether the stages outside the campaign suit their players: each is mastered at some level,
/// which lies neither long before the one that opens it nor out of reach.
namespace game::combat {

/// Prints a line for each stage, and for each whole climb of the tower, and gives the number of
/// those that don't suit.
int printModes(std::ostream& out, Trials& trials, int seeds);

}  // namespace game::combat
