/*
 * Creates, places and removes the visible node of a skill. A placed node is held by its layer and
 * by the owner's skill list.
 */
#include "app/module/battle/skills/BattleBaseSkill.h"

#include "app/module/battle/fighters/BattleBaseRole.h"
#include "app/module/battle/skills/SkillEffects.h"

namespace game::battle {

using namespace engine;

BattleBaseSkill::BattleBaseSkill(const SkillRow& data, BattleBaseRole& owner, const SkillAim& aim)
    : data_(data), owner_(owner), zoneGuid_(aim.zone_guid) {}

void BattleBaseSkill::addEffects(bool loop) {
    for (EffectSpec& spec : effectsOf(data_, SkillPhase::OBJECT)) {
        spec.flip = owner_.flip();
        spec.loop = loop;
        // Only an effect made while the node is still empty reports its end, so a plain and an
        // additive layer together call afterAction once.
        if (children().empty()) spec.callBack = [this] { afterAction(); };
        BattleEffectFactory::createEffect(*this, spec);
    }
    setScale(owner_.zoom());
}

void BattleBaseSkill::addToLayer(Node& layer, Vec2 position, int z) {
    setPosition(position);
    // shared_from_this needs a shared owner, so this can't be called from a constructor.
    layer.add(shared_from_this(), z);
    owner_.skillList().add(shared(this));
}

Node& BattleBaseSkill::sharedLayer() const {
    const BattleLayerManager& layers = owner_.field().layerManager;
    return isBehindUnits(data_, SkillPhase::OBJECT) ? layers.roleBotLayer() : layers.roleTopLayer();
}

void BattleBaseSkill::dispose() {
    // isDisposed is true at once, the removal follows a frame later, and further calls do nothing.
    if (std::exchange(disposed_, true)) return;
    removeNextFrame();
}

}  // namespace game::battle
