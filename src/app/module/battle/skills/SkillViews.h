#pragma once

#include "app/config/Facing.h"
#include "app/module/battle/skills/BattleBaseSkill.h"

/// The kinds of skill views that BattleSkillsFactory makes.
namespace game::battle {

/// A projectile. It steers for the middle of its target's body, by a fixed step in each frame.
class BattleTrajectorySkill : public BattleBaseSkill {
public:
    using BattleBaseSkill::BattleBaseSkill;
    void launch(const SkillAim& aim);
    void update(double dt) override;

private:
    void steer(engine::Vec2 target);

    std::weak_ptr<BattleBaseRole> target_;
    Facing direction_ = Facing::RIGHT;
    double speed_ = 0;
    double offX_ = 0;       ///< it ends so far before the target, since its picture is so far ahead
    double heightDis_ = 0;  ///< and so far above the target's feet
    engine::Vec2 pot_v_;
    double calTime_ = 0;  ///< when it steers next
    bool run_ = false;
};

/// An impact on the first target.
class BattleImmediaSkill : public BattleBaseSkill {
public:
    using BattleBaseSkill::BattleBaseSkill;
    void launch(const SkillAim& aim);

private:
    void afterAction() override { dispose(); }
};

/// A zone on the ground.
class BattleDurativeSkill : public BattleBaseSkill {
public:
    using BattleBaseSkill::BattleBaseSkill;
    void launch(const SkillAim& aim);

private:
    void afterAction() override;
};

/// Shows nothing, and posts BATTLE_ROBBERS_EVENT five times.
class BattleRobbersSkill : public BattleBaseSkill {
public:
    using BattleBaseSkill::BattleBaseSkill;
    void launch();
    void update(double dt) override;

private:
    static constexpr double interval = 0.6;
    static constexpr int totalTime = 5;
    int times_ = 0;
};

}  // namespace game::battle
