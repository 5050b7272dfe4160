#pragma once

#include "app/module/battle/fighters/BattleBaseRole.h"

namespace game::battle {

/// A monster, a pet, a cat or an actor of the story. As an enemy it drops what it carries, and as a
/// boss it stands on a ring.
class BattleMonster : public BattleBaseRole {
public:
    using BattleBaseRole::BattleBaseRole;

    std::vector<int64_t> drops;  ///< item ids

    void dead(int64_t skill_id = 0) override;
    void revive() override;
    void setCombo(std::optional<std::vector<int>> targets) override;

private:
    void onSkill() override;
    void afterDead() override;
    void showCircle(bool shown);
};

}  // namespace game::battle
