/*
 * Translates the effect columns of skill and buff rows into specs that name a file and an index
 * within it. The functions only build descriptions, and a zero in a column means that there is no
 * such effect.
 */
#include "app/module/battle/skills/SkillEffects.h"

namespace game::battle {

namespace {

const EffectFiles& filesOf(const SkillRow& skill, SkillPhase phase) {
    const auto& [cast, object, hit] = skill.Show_Effect;
    return phase == SkillPhase::CAST ? cast : phase == SkillPhase::OBJECT ? object : hit;
}

std::optional<EffectSpec> buffEffect(const BuffRow& buff, std::string index, int kind) {
    constexpr int ADDITIVE = 2;
    if (kind == 0) return {};
    // Kind 2 picks the additive variant, so a start effect has the index "1_Add" instead of "1".
    if (kind == ADDITIVE) index += "_Add";
    return EffectSpec{.path = BUFF_PATH, .file = buff.Buff_ID, .index = index};
}

}  // namespace

std::vector<EffectSpec> effectsOf(const SkillRow& skill, SkillPhase phase) {
    std::vector<EffectSpec> effects;
    // A phase can have a plain and an additive effect together. For a phase numbered 2 they get
    // the indices "2" and "2_Add".
    const auto add = [&](int type, const char* suffix) {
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

std::array<std::optional<EffectSpec>, 3> stageEffectsOf(const SkillRow& combo) {
    std::array<std::optional<EffectSpec>, 3> effects;
    const std::vector<int>& numbers = combo.Show_Effect.cast.extra;
    // The three numbers stand for aura, back and front, in the order in which the combo handler
    // unpacks them. A list of any other length gives no effects; {0, 4, 5} gives no aura, then
    // "1_4" and "1_5".
    if (numbers.size() != effects.size()) return effects;
    for (size_t i = 0; i < effects.size(); ++i)
        if (numbers[i] != 0)
            effects[i] = {.path = SKILL_PATH,
                          .file = effectIdOf(combo),
                          .index = "1_" + std::to_string(numbers[i])};
    return effects;
}

std::optional<EffectSpec> startEffectOf(const BuffRow& buff) {
    return buffEffect(buff, "1", buff.Buff_Eff.start);
}

std::optional<EffectSpec> loopEffectOf(const BuffRow& buff) {
    return buffEffect(buff, "2", buff.Buff_Eff.loop);
}

bool hasEffects(const SkillRow& skill, SkillPhase phase) {
    return filesOf(skill, phase).plain || filesOf(skill, phase).additive;
}

bool isBehindUnits(const SkillRow& skill, SkillPhase phase) {
    const std::vector<int>& flag = filesOf(skill, phase).extra;
    // Only a list of exactly one 1 counts: {} and {1, 0} are both false.
    return flag.size() == 1 && flag.front() == 1;
}

}  // namespace game::battle
