/*
 * Translates a skill's config row into effects for one phase. effectsOf builds the specs that are
 * to be created, while hasEffects and isBehindUnits answer questions from the same files.
 */
#include "app/module/battle/skill/SkillEffects.h"

namespace game::battle {

namespace {

// Any phase other than CAST and OBJECT gives the hit files. The reference points into the row and
// lives as long as it does.
const EffectFiles& filesOf(const SkillRow& skill, SkillPhase phase) {
    const auto& [cast, object, hit] = skill.Show_Effect;
    return phase == SkillPhase::CAST ? cast : phase == SkillPhase::OBJECT ? object : hit;
}

}  // namespace

std::vector<EffectSpec> effectsOf(const SkillRow& skill, SkillPhase phase) {
    std::vector<EffectSpec> effects;
    const auto add = [&](int type, const char* suffix) {
        // Type 0 means no effect, so the result holds none, one or two specs, the plain one first.
        if (type == 0) return;
        effects.push_back({.type = EffectType(type),
                           .path = SKILL_PATH,
                           .file = effectIdOf(skill),
                           .index = std::to_string(int(phase)) + suffix});
    };
    add(filesOf(skill, phase).plain, "");
    add(filesOf(skill, phase).additive, "_Add");
    return effects;
}

bool hasEffects(const SkillRow& skill, SkillPhase phase) {
    return filesOf(skill, phase).plain || filesOf(skill, phase).additive;
}

bool isBehindUnits(const SkillRow& skill, SkillPhase phase) {
    const std::vector<int>& flag = filesOf(skill, phase).extra;
    // Only a list of exactly one 1 counts; {1, 2} doesn't.
    return flag.size() == 1 && flag.front() == 1;
}

}  // namespace game::battle
