/*
 * Adds to the base role the events that the player's own unit posts when it skills or casts. The
 * overrides run the base behaviour and post only if the row says `isSelf`.
 */
#include "app/module/battle/fighters/BattleHero.h"

#include "app/Registry.h"
#include "app/combat/Fight.h"
#include "app/config/battle/Skill.h"
#include "app/events/BattleEvents.h"
#include "app/events/EventManager.h"

namespace game::battle {

// Only the player's own leader has a say in the buttons.

void BattleHero::doSkill(const combat::act::Skill& skill) {
    BattleBaseRole::doSkill(skill);
    // Read after the base call, as there may be no current skill then; that counts as kind 0.
    const int kind = curSkill() ? curSkill()->Ext_Type.kind : 0;
    if (data().isSelf && (kind == SkillExt::DASH || kind == SkillExt::BLINK))
        ixo.evt->post(BATTLE_SKILL_EVENT,
                      {combat::ManualRequest{.kind = combat::ManualRequest::TAP}});
}

void BattleHero::doSing(double seconds) {
    BattleBaseRole::doSing(seconds);
    // Asked after the base call, so a cast that didn't start posts nothing.
    if (data().isSelf && isCasting()) ixo.evt->post(BATTLE_CHANGEBTN_EVENT, false);
}

void BattleHero::stopSing() {
    // Asked first, so that a call with no cast under way doesn't post `true`.
    if (!isCasting()) return;
    BattleBaseRole::stopSing();
    if (data().isSelf) ixo.evt->post(BATTLE_CHANGEBTN_EVENT, true);
}

void BattleHero::onSkill() {
    BattleBaseRole::onSkill();
    castAtSkillPot();
}

}  // namespace game::battle
