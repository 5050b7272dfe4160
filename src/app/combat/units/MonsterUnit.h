#pragma once

#include "app/combat/units/Unit.h"
#include "app/model/heroes/AttribCalculator.h"

namespace game::combat {

/// Whoever comes from the table of monsters: enemies, bosses, and the friends that a stage lends.
class MonsterUnit final : public Unit {
public:
    MonsterUnit(FightState& shared, int guid, const MonsterAttrib& monster,
                UnitType type = UnitType::MONSTER);

    /// Scales attack and life so that its power grows by a ratio. It keeps the life it has lost.
    void fix_attrib(double ratio);
    /// The greatest life that this would give it.
    double fix_attrib_hp(double ratio) const;

private:
    Skill* learn(const SkillEntry& entry);
    double scaleFor(double ratio) const;
};

}  // namespace game::combat
