#pragma once

#include <ostream>

#include "app/combat/record/BattleRecord.h"
#include "app/config/table/Tables.h"

namespace game::combat {

/// Prints who did what in a fight whose frames are `dt` apart: skills, hits, buffs and combos.
void printActions(std::ostream& out, const Tables& tables, const BattleRecord& record, double dt);
/// Prints each unit's power, life and damage.
void printUnits(std::ostream& out, const Tables& tables, const BattleRecord& record);

}  // namespace game::combat
