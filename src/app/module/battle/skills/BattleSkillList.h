#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "app/module/battle/Battlefield.h"

namespace game::battle {

class BattleBaseSkill;

/// Where a skill goes.
struct SkillAim {
    std::vector<RolePtr> targets = {};
    std::optional<engine::Vec2> point = {};  ///< of the stage: of a zone, or a projectile's start
    int zone_guid = -1;                      ///< by which the fight will end it
};

/// The skill views of one unit. They move while it steps them, and may end at any time.
class BattleSkillList {
public:
    void add(std::shared_ptr<BattleBaseSkill> view) { list_.push_back(std::move(view)); }
    void removeZone(int zone_guid);
    void removeAll();

    void update(double dt);
    void pause();
    void resume();
    size_t getLen() const;  ///< unused

private:
    std::vector<std::shared_ptr<BattleBaseSkill>> list_;
};

}  // namespace game::battle
