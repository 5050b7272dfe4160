#pragma once

#include <optional>
#include <vector>

#include "app/module/battle/drops/BattleBoxes.h"

namespace game::battle {

class BattleRoleList;

/// The boxes that a cat loses as it is hurt, and that are collected in batches.
class ShowBoxManager {
public:
    ShowBoxManager(Battlefield& field, const BattleRoleList& roleList)
        : field_(field), roleList_(roleList) {}

    /// All come from where the first enemy stood when the first one came.
    void addBox(int index = COIN_BOX);
    /// Those on the ground fly to their counters.
    void getBox();

private:
    Battlefield& field_;
    const BattleRoleList& roleList_;
    std::optional<engine::Vec2> origin_;
    std::vector<std::shared_ptr<BattleShowBox>> pending_;
};

}  // namespace game::battle
