#pragma once

#include "app/combat/Fight.h"
#include "app/combat/simulation/ManualSkills.h"
#include "app/combat/simulation/Projectiles.h"
#include "app/combat/simulation/SkillLog.h"
#include "app/combat/simulation/Zones.h"
#include "app/combat/skills/Combo.h"

namespace game::combat {

/// What the units and skills of one simulation share.
struct FightState {
    const Fight& fight;
    const Tables& tables;
    Dice dice;
    double base_speed;
    std::array<double, 2>& hit;  ///< the life that side 1 has taken, and side 2

    /// Who is in the fight in this step: side 1, and the round's wave.
    std::array<std::vector<Unit*>, 2> snap_list;
    Projectiles projectiles;
    Zones zones;
    ManualSkills manualSkills;
    std::array<ComboChain, 2> combo;
    SkillLog log;
    int buff_guid = 1;  ///< of the next buff
    int fly_guid = 1;   ///< of the next projectile or zone

    ComboChain& chainOf(const Fighter& unit) { return combo[unit.isOnSide1() ? 0 : 1]; }
};

}  // namespace game::combat
