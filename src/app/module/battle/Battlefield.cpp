#include "app/module/battle/Battlefield.h"

#include "app/module/battle/fighters/BattleBaseRole.h"

namespace game::battle {

double Battlefield::stripLeft() const {
    // In a cat run the screen drifts along the strip, which stays where it is.
    return offsetX() + (type == BattleType::CAT_RUN ? ROUND_SIZE : layerManager.topLayerOffset);
}

RolePtr Battlefield::roleOf(int guid) const {
    const auto found = roles_.find(guid);
    const RolePtr role = found == roles_.end() ? nullptr : found->second.lock();
    return role && role->parent() ? role : nullptr;
}

void Battlefield::enlist(const RolePtr& role) { roles_[role->data().guid] = role; }

}  // namespace game::battle
