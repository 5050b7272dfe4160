#pragma once

#include "app/combat/record/Actions.h"

namespace game::combat {

class Unit;

enum class AttackState {
    FREE,  ///< the unit may start another
    BUSY,
    WAITING,  ///< the motion is over: the unit may walk, but not attack yet
};

/// Runs a unit's attack for one step: song, wind-up, leap, hits, follow skills and repeats.
/// Of two hits that fall into one step the second is lost.
AttackState update_attack(Unit& unit, double dt, Actions actions);

}  // namespace game::combat
