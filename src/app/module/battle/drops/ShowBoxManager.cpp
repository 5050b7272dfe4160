/*
 * Keeps the boxes from their making until the next collection, which empties the list and sends
 * them off together.
 */
#include "app/module/battle/drops/ShowBoxManager.h"

#include "app/module/battle/fighters/BattleRoleList.h"

namespace game::battle {

void ShowBoxManager::addBox(int index) {
    // Until an enemy is found, boxes start at 0, 0.
    if (const BattleBaseRole* enemy = roleList_.getTargetByStance(POSITION_NUM + 1);
        enemy && !origin_)
        origin_ = enemy->stagePosition();
    pending_.push_back(
        engine::make<BattleShowBox>(field_, index, origin_.value_or(engine::Vec2{})));
}

void ShowBoxManager::getBox() {
    for (const auto& box : std::exchange(pending_, {})) box->flyToBox();
}

}  // namespace game::battle
