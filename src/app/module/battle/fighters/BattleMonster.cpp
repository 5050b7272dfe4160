/*
 * Keeps a boss's ring and an enemy's drops in step with its life. The ring goes with a combo or
 * after death and comes back on revival, and the drops are posted one by one once the base has
 * made the unit dead.
 */
#include "app/module/battle/fighters/BattleMonster.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/events/BattleEvents.h"
#include "app/events/EventManager.h"

namespace game::battle {

void BattleMonster::dead(int64_t skill_id) {
    BattleBaseRole::dead(skill_id);
    if (!isDeadState() || camp() != ENEMY_PART) return;
    double delay = 0;
    // `drops` is emptied at once, so a second death posts nothing again. Three items get the
    // delays 0.1, 0.2 and 0.3.
    for (const int64_t id : std::exchange(drops, {}))
        after(delay += 0.1, [this, id] { ixo.evt->post(BATTLE_DROP_EVENT, {*this, id}); });
}

void BattleMonster::afterDead() {
    BattleBaseRole::afterDead();
    showCircle(false);
}

void BattleMonster::revive() {
    BattleBaseRole::revive();
    showCircle(!checkComboing());
}

void BattleMonster::setCombo(std::optional<std::vector<int>> targets) {
    // A dead unit's ring stays as `afterDead` left it, even when a combo ends.
    if (!isDeadState()) showCircle(!targets);
    BattleBaseRole::setCombo(std::move(targets));
}

void BattleMonster::onSkill() {
    BattleBaseRole::onSkill();
    castAtSkillPot();
}

void BattleMonster::showCircle(bool shown) { view().showCircle(shown && data().isBoss); }

}  // namespace game::battle
