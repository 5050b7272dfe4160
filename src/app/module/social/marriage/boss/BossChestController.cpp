/*
 * Fills the inherited list with the damage rewards of the stage given when the screen was opened.
 */
#include "app/module/social/marriage/boss/BossChestController.h"

#include "app/Registry.h"
#include "app/module/social/marriage/Options.h"

namespace game::marriage {

void BossChestController::init() {
    list_->show(getMarriageBossDamageData(*ixo.data, arguments(MARRIAGE_BOSS_CHEST).stage));
}

}  // namespace game::marriage
