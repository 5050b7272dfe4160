#pragma once

#include <span>

#include "app/events/BattleEvents.h"
#include "app/manager/BattleArgs.h"
#include "app/module/battle/fighters/BattleRoleList.h"

namespace game::battle {

/// Shows what the server has decided that a battle yields, as boxes that falling enemies drop.
class BattleDropHandler {
public:
    /// Spreads the drops over the enemies of all waves, before any has entered.
    BattleDropHandler(Battlefield& field, std::span<const DropCell> drops, const MonCache& enemies);

    /// At each BATTLE_DROP_EVENT.
    void createDrop(const Drop& drop) const;

private:
    Battlefield& field_;
};

}  // namespace game::battle
