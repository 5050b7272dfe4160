#pragma once

#include <array>
#include <optional>
#include <vector>

#include "app/components/figures/BattleEffectFactory.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Skill.h"

namespace game::battle {

/// The digit in the names of a skill's effect files.
enum class SkillPhase { CAST = 1, OBJECT = 2, HIT = 3 };

/// The skill whose effect files are shown.
inline int64_t effectIdOf(const SkillRow& skill) {
    return skill.Eff_Skill_ID ? skill.Eff_Skill_ID : skill.Skill_ID;
}

/// The main effect of a phase and its additive twin, as far as the skill has them.
std::vector<EffectSpec> effectsOf(const SkillRow& skill, SkillPhase phase);
/// The three effects that set the stage for a combo: behind the performer, and behind and before
/// the whole cut-scene.
std::array<std::optional<EffectSpec>, 3> stageEffectsOf(const SkillRow& combo);
/// What a buff shows as it comes, and while it stays.
std::optional<EffectSpec> startEffectOf(const BuffRow& buff);
std::optional<EffectSpec> loopEffectOf(const BuffRow& buff);

bool hasEffects(const SkillRow& skill, SkillPhase phase);
bool isBehindUnits(const SkillRow& skill, SkillPhase phase);

}  // namespace game::battle
