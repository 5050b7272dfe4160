/*
 * Listens to the skeleton of a unit. The end of an action leads back to idle, to what follows a
 * death or to the end of a combo; the keyed moments within it become combo cues and the unit's
 * blows. The handlers hold the role by reference, so it must live as long as they can be called.
 */
#include "app/module/battle/fighters/BattleActionCallBack.h"

#include "app/Registry.h"
#include "app/components/figures/CharacterSkeleton.h"
#include "app/events/BattleEvents.h"
#include "app/events/EventManager.h"
#include "app/module/battle/fighters/BattleBaseRole.h"

namespace game::battle {

using engine::SkeletonEvent;

namespace {

constexpr std::pair<const char*, ComboCue> CUES[] = {
    {ANIMATION_SHOWCAMERA, ComboCue::CAMERA}, {ANIMATION_SHOWIMAGE, ComboCue::IMAGE},
    {ANIMATION_SHOWENEMY, ComboCue::ENEMY},   {ANIMATION_SHOWLIGHT, ComboCue::LIGHT},
    {ANIMATION_SHOWPOWER, ComboCue::POWER},   {ANIMATION_DAMAGE, ComboCue::DAMAGE}};

}  // namespace

void BattleActionCallBack::attach(BattleBaseRole& role) {
    role.skeleton().on(SkeletonEvent::Complete,
                       [&role](const SkeletonEvent&) { onComplete(role); });
    role.skeleton().on(SkeletonEvent::Keyed,
                       [&role](const SkeletonEvent& event) { onEvent(role, event.name); });
}

void BattleActionCallBack::onComplete(BattleBaseRole& role) {
    const std::string& now = role.action();
    if (role.checkComboing())
        ixo.evt->post(BATTLE_COMBO_EVENT, ComboCue::END);
    else if (now == action::DEAD)
        role.afterDead();
    else if (role.checkAttackString() || now == action::INJURED || now == action::ATTACK_IDLE ||
             now == action::COMBO)
        role.idle(true);
}

void BattleActionCallBack::onEvent(BattleBaseRole& role, const std::string& name) {
    if (role.checkComboing())
        for (const auto& [event, cue] : CUES)
            if (name == event) ixo.evt->post(BATTLE_COMBO_EVENT, cue);
    // In a combo a damage key has posted its cue above and still goes on to the skill below.
    if (name != ANIMATION_DAMAGE) return;
    // Counted first, so after the last blow onSkill() already finds the action changed to
    // ATTACK_IDLE.
    role.countBlow();
    role.onSkill();
}

}  // namespace game::battle
