#pragma once

#include "app/module/battle/skills/BattleBaseSkill.h"

namespace game::battle {

/// The marker that the player drags to where the leader's skill shall strike. Letting go posts
/// BATTLE_SKILL_EVENT; untouched, it goes after three seconds. Its end posts BATTLE_DRAG_EVENT.
///
///     make<BattleDragSkill>(row, leader);  // puts itself on the field
class BattleDragSkill : public BattleBaseSkill {
public:
    using BattleBaseSkill::BattleBaseSkill;
    void start();

    void update(double dt) override;
    void dispose() override;

private:
    void release();

    bool moving_ = false;
};

}  // namespace game::battle
