#pragma once

#include "app/combat/units/Unit.h"
#include "app/model/heroes/AttribCalculator.h"

namespace game::combat {

/// A player's leader or pet. Only a leader takes manual skills, and never casts its own by itself.
class HeroUnit final : public Unit {
public:
    HeroUnit(FightState& shared, int guid, const RoleAttrib& role, int star);

    /// Whether a request for the skill on this button will find it ready after a step.
    bool isReady(int button, double dt) const;

private:
    void learn(const CharacterRow& conf, Learned learned);
    Skill& onButton(int button) const;
    void do_qte(const ManualRequest& request, Actions actions) override;
};

}  // namespace game::combat
