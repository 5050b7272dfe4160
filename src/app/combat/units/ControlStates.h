#pragma once

#include "app/config/battle/Buff.h"

namespace game::combat {

class Unit;

/// What keeps a unit from acting. Frozen, petrified or stunned it does nothing at all, and silenced
/// it has only its normal attack. No hit wakes it: each state lasts as long as its buff.
struct ControlStates {
    bool bing = false;  ///< frozen
    bool mo = false;    ///< silenced
    bool shi = false;   ///< petrified
    bool yun = false;   ///< stunned

    bool isHeld() const { return bing || shi || yun; }
    /// Adds the state that a buff of this kind brings, if any, and breaks off the attack that it
    /// forbids. False when the unit shakes it off, as each does in the middle of a manual skill.
    bool add(BuffType kind, Unit& unit);
};

}  // namespace game::combat
