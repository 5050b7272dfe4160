/*
 * Chooses the view class by the skill's script type and launches it with the aim. Types without a
 * case here show nothing.
 */
#include "app/module/battle/skills/BattleSkillsFactory.h"

#include "app/module/battle/skills/SkillEffects.h"
#include "app/module/battle/skills/SkillViews.h"

namespace game::battle {

using engine::make;

void BattleSkillsFactory::createSkill(const SkillRow& skill, BattleBaseRole& owner,
                                      const SkillAim& aim) {
    switch (skill.Script_Type) {
        case SkillScript::PROJECTILE:
            // A projectile needs somebody to fly at, so without targets no view is made.
            if (!aim.targets.empty()) make<BattleTrajectorySkill>(skill, owner, aim)->launch(aim);
            break;
        case SkillScript::IMMEDIATE:
            // Such a skill shows only its effects on the targets; without either there is nothing
            // to launch.
            if (!aim.targets.empty() && hasEffects(skill, SkillPhase::OBJECT))
                make<BattleImmediaSkill>(skill, owner, aim)->launch(aim);
            break;
        case SkillScript::DURATIVE:
            make<BattleDurativeSkill>(skill, owner, aim)->launch(aim);
            break;
        case SkillScript::ROBBERY:
            make<BattleRobbersSkill>(skill, owner, aim)->launch();
            break;
        default:
            break;
    }
}

}  // namespace game::battle
