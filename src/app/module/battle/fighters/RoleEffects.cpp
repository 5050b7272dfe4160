/*
 * Plays effects on a unit and keeps them: the first play of an effect id builds its nodes, later
 * ones turn and replay them. Casts are in `effectCache_` and hits in `effectCache3_`, so that a
 * turn or a pause can reach the casts alone. The injury effect is in neither, and `hideAll` and
 * `dropOne` pass it by. The role and its row are held by reference and have to outlive this
 * object.
 */
#include "app/module/battle/fighters/RoleEffects.h"

#include "app/config/battle/CombatRules.h"
#include "app/module/battle/skills/SkillEffects.h"

namespace game::battle {

namespace {

constexpr int BEFORE_BODY = 3, BEHIND_BODY = -1;

template <class Cache, class Call>
void forEach(const Cache& cache, Call call) {
    for (const auto& [id, effects] : cache)
        for (const auto& effect : effects) call(*effect);
}

}  // namespace

void RoleEffects::cast(const SkillRow& skill, Facing flip) {
    // A `Zoom` of 1200 gives a scale of 1.2, but a prop's effect keeps its own size.
    const double scale = skill.Script_Type == SkillScript::PROP ? 1 : data_.Zoom / 1000;
    play(skill, SkillPhase::CAST, flip, scale, 0);
}

void RoleEffects::hit(const SkillRow& skill, Facing flip) {
    const bool flies = skill.Script_Type == SkillScript::PROJECTILE;
    play(skill, SkillPhase::HIT, flip, shadowScale(data_.Ti_Type),
         flies ? data_.Bounding_Box.height / 2 : 0);
}

void RoleEffects::play(const SkillRow& skill, SkillPhase phase, Facing flip, double scale,
                       double up) {
    Cache& cache = phase == SkillPhase::CAST ? effectCache_ : effectCache3_;
    // A new id gets an empty entry here. If the skill has no effects for this phase it stays
    // empty, and `effectsOf` is asked again next time.
    auto& effects = cache[effectIdOf(skill)];
    if (effects.empty())
        for (EffectSpec& spec : effectsOf(skill, phase)) {
            // Scale, height and order are fixed here: another skill with the same effect id
            // replays the nodes as they were first built.
            spec.zoom = scale;
            spec.pos.y = up;
            spec.zOrder = isBehindUnits(skill, phase) ? BEHIND_BODY : BEFORE_BODY;
            effects.push_back(BattleEffectFactory::createEffect(role_, spec));
        }
    for (const auto& effect : effects) {
        // Needed on every play, since the flip may differ from that of the last one.
        effect->mirror(flip);
        effect->replay();
    }
}

void RoleEffects::injure(AttackKind hitter, Facing flip) {
    // From the second call on, neither `hitter` nor `flip` has a say.
    if (effectCommon_) return effectCommon_->replay();
    effectCommon_ = BattleEffectFactory::createEffect(
        role_, {.file = "effect_injure",
                .index = isLaneBound(hitter) ? "_1_Add" : "_2_Add",
                .pos = {0, data_.Bounding_Box.height / 2},
                .zOrder = BEFORE_BODY,
                .flip = flip,
                .zoom = effectScale(data_.Ti_Type)});
}

void RoleEffects::mirror(Facing flip) {
    forEach(effectCache_, [flip](EffectNode& effect) { effect.mirror(flip); });
}

void RoleEffects::pause() { forEach(effectCache_, std::mem_fn(&EffectNode::pauseTree)); }

void RoleEffects::resume() { forEach(effectCache_, std::mem_fn(&EffectNode::resumeTree)); }

void RoleEffects::hideCasts() { forEach(effectCache_, std::mem_fn(&EffectNode::rewind)); }

void RoleEffects::hideAll() {
    hideCasts();
    forEach(effectCache3_, std::mem_fn(&EffectNode::rewind));
}

bool RoleEffects::dropOne() {
    // The casts go first and the hits after them, the lowest effect id at each call.
    Cache& cache = effectCache_.empty() ? effectCache3_ : effectCache_;
    if (cache.empty()) return false;
    // Taken off the stage before the cache lets go of them, as erasing the entry alone only gives
    // up the cache's share.
    for (const auto& effect : cache.begin()->second) effect->remove();
    cache.erase(cache.begin());
    return true;
}

}  // namespace game::battle
