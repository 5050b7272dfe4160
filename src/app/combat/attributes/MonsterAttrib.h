#pragma once

#include <span>

#include "app/config/table/Tables.h"
#include "app/model/heroes/AttribCalculator.h"

namespace game::combat {

/// A monster's attributes: the numbers of its row, adjusted by a stage's `Att_Aid`. Throws a
/// CombatError when the monster or its body has no row.
MonsterAttrib get_monster_attrib(const Tables& tables, int64_t monster,
                                 std::span<const double> aid = {});

}  // namespace game::combat
