#pragma once

#include "app/module/battle/fighters/BattleBaseRole.h"

namespace game::battle {

/// A player's leader, whose skills have buttons.
class BattleHero : public BattleBaseRole {
public:
    using BattleBaseRole::BattleBaseRole;

    void doSkill(const combat::act::Skill& skill) override;
    void doSing(double seconds) override;
    void stopSing() override;

private:
    void onSkill() override;
};

}  // namespace game::battle
