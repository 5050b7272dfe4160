#pragma once

#include "app/module/battle/skills/BattleSkillList.h"

namespace game {
struct SkillRow;
}

namespace game::battle::BattleSkillsFactory {

/// Shows a skill in the way that its `Script_Type` names; some have nothing to show. The view puts
/// itself on the stage and into its owner's list.
void createSkill(const SkillRow& skill, BattleBaseRole& owner, const SkillAim& aim);

}  // namespace game::battle::BattleSkillsFactory
