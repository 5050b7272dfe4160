#pragma once

#include <span>

#include "app/combat/simulation/FightState.h"
#include "app/combat/skills/SkillChoice.h"

namespace game::combat {

/// Decides on combos and manual skills where no player does.
class BattleAi {
public:
    struct Decision {
        Unit* role = nullptr;
        std::optional<ManualRequest> qte;  ///< without one, it is the unit's combo
    };

    explicit BattleAi(FightState& shared);

    /// For the heroes of both sides: any combo that is ready, else a leader's skill.
    /// With `only`, for the units of these guids alone.
    std::optional<Decision> update_ai_player(std::span<const int> only = {});
    /// Any combo that a monster of the wave can pay.
    std::optional<Decision> update_ai_monster();

private:
    bool mayAct(const Unit& unit) const;

    FightState& shared_;
    // Kept from step to step for their memory.
    std::vector<Unit*> combos_;
    AutoSkills skills_;
};

}  // namespace game::combat
