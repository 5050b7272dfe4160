#pragma once

#include <memory>

#include "app/module/battle/skills/BattleSkillList.h"

namespace game {
struct SkillRow;
}

namespace game::battle {

/// What is seen of a skill apart from its caster. It never decides a hit: the fight does, on its
/// own clock. Its owner steps it and ends it at the latest with itself.
class BattleBaseSkill : public engine::Node {
public:
    BattleBaseSkill(const SkillRow& data, BattleBaseRole& owner, const SkillAim& aim = {});

    virtual void update(double dt) { updateDt_ += dt; }
    /// It isn't stepped any more, and leaves the stage in the next frame.
    virtual void dispose();
    bool isDisposed() const { return disposed_; }
    int zoneGuid() const { return zoneGuid_; }

    const char* kind() const override { return "skill"; }

protected:
    /// Adds the effects of the skill's object at the owner's size.
    void addEffects(bool loop);
    /// They have played once.
    virtual void afterAction() {}
    /// Onto the stage, and into the owner's list.
    void addToLayer(engine::Node& layer, engine::Vec2 position, int z);
    /// Above all units, or below them.
    engine::Node& sharedLayer() const;

    const SkillRow& data_;
    BattleBaseRole& owner_;  ///< only until it is disposed
    double updateDt_ = 0;    ///< the seconds for which it has been stepped

private:
    int zoneGuid_;
    bool disposed_ = false;
};

}  // namespace game::battle
