#pragma once

#include "tools/fight/Trials.h"

/// What tasks suggest: the power of the teams that nearly always win the fight to which a task
/// leads, and 0 where it leads to none.
namespace game::combat {

/// Writes it into the tasks' table, res/config/Task.tsv. To be run in the project's folder.
void suggestPowers(Trials& trials, int seeds);

}  // namespace game::combat
