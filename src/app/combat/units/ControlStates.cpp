/*
 * Sets the flag that a buff brings to a unit and breaks off the attack which that state forbids.
 */
#include "app/combat/units/ControlStates.h"

#include "app/combat/units/Unit.h"

namespace game::combat {

bool ControlStates::add(BuffType kind, Unit& unit) {
    bool* state = kind == BuffType::FREEZE    ? &bing
                  : kind == BuffType::SILENCE ? &mo
                  : kind == BuffType::PETRIFY ? &shi
                  : kind == BuffType::STUN    ? &yun
                                              : nullptr;
    if (!state) return true;
    std::optional<Attack>& attack = unit.attack;
    // Refused before the flag is set, so a manual skill leaves no state behind.
    if (attack && attack->manual) return false;
    *state = true;
    if (attack && !(kind == BuffType::SILENCE && attack->skill->normal)) attack.reset();
    return true;
}

}  // namespace game::combat
