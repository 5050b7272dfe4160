/*
 * Puts the views of skills on the battlefield, moves them and ends them. Each launch reads the
 * aim, adds its effects and picks a layer and a place; later updates or the end of the action take
 * the view away. A projectile keeps only a weak hold on its target and ends when that is gone,
 * while the robbery uses its updates as a clock for events.
 */
#include "app/module/battle/skills/SkillViews.h"

#include <cmath>
#include <numbers>

#include "app/Registry.h"
#include "app/events/BattleEvents.h"
#include "app/events/EventManager.h"
#include "app/module/battle/fighters/BattleBaseRole.h"
#include "app/module/battle/skills/SkillEffects.h"
#include "engine/scene/Director.h"

namespace game::battle {

using namespace engine;

namespace {

constexpr int BEFORE_UNITS = 3, BEHIND_UNITS = -1;
constexpr double USUAL_SPEED = 1000, STEERS_EVERY = 0.1;

}  // namespace

// ---- Projectiles

void BattleTrajectorySkill::launch(const SkillAim& aim) {
    // The aim needs at least one target. Without a layer it returns with target_ still empty, so
    // the first update disposes of the view.
    const RolePtr& target = aim.targets.front();
    if (!target->parentLayer()) return;
    target_ = target;
    const Flight& flight = data_.Trajectory;
    speed_ = flight.speed > 0 ? flight.speed : USUAL_SPEED;
    offX_ = flight.ahead * owner_.zoom();
    heightDis_ = target->body().height / 2 - flight.up * owner_.zoom();

    const Vec2 from = aim.point.value_or(owner_.stagePosition());
    direction_ = target->stagePosition().x < from.x ? Facing::LEFT : Facing::RIGHT;
    addEffects(true);
    // One that bounces on may fly against the way in which its owner faces.
    if (direction_ != owner_.flip()) setScaleX(-scaleX());
    addToLayer(*target->parentLayer(), from, BEFORE_UNITS);
}

void BattleTrajectorySkill::update(double dt) {
    BattleBaseSkill::update(dt);
    const RolePtr target = target_.lock();
    if (!target) return dispose();
    const Vec2 goal = target->stagePosition();
    const double step = FPS * owner_.field().speedModel;
    // Ends a step early instead of flying past: with 30 left to go, offX_ 10 and 20 to a step, 30
    // - 10 <= 20 holds.
    if ((goal.x - position().x) * signOf(direction_) - offX_ <= speed_ * step) return dispose();

    // The first update only sets the flag, so the projectile shows for one frame where it started.
    if (!std::exchange(run_, true)) return;
    if (updateDt_ > calTime_) steer(goal);
    setPosition(position() + pot_v_ * step);
}

void BattleTrajectorySkill::steer(Vec2 target) {
    calTime_ = updateDt_ + STEERS_EVERY;
    const Vec2 way = target - position() + Vec2{0, heightDis_};
    if (way.x == 0) return;
    // Scaled by the horizontal distance alone, so height doesn't slow it: a way of (200, 50) at
    // speed 1000 gives (1000, 250).
    pot_v_ = way * (speed_ / std::abs(way.x));
    setRotation(-std::atan(way.y / way.x) * 180 / std::numbers::pi);
}

// ---- Impacts and zones

void BattleImmediaSkill::launch(const SkillAim& aim) {
    const BattleBaseRole& target = *aim.targets.front();
    addEffects(false);
    if (aim.targets.size() > 1 || !target.parentLayer())
        return addToLayer(sharedLayer(), target.stagePosition(), BEHIND_UNITS);
    addToLayer(*target.parentLayer(), target.stagePosition(),
               isBehindUnits(data_, SkillPhase::OBJECT) ? BEHIND_UNITS : BEFORE_UNITS);
}

void BattleDurativeSkill::launch(const SkillAim& aim) {
    addEffects(false);
    addToLayer(sharedLayer(), aim.point.value_or(owner_.stagePosition()), BEHIND_UNITS);
}

void BattleDurativeSkill::afterAction() {
    if (data_.Ext_Type.kind != SkillExt::ZONE) dispose();
}

// ---- Robbery

void BattleRobbersSkill::launch() { addToLayer(*owner_.parentLayer(), {}, 0); }

void BattleRobbersSkill::update(double dt) {
    BattleBaseSkill::update(dt);
    // Posts at times 0, 0.6, 1.2, 1.8 and 2.4, one to an update at most. times_ grows before the
    // place is worked out, so the first lies 160 below the top and the fifth 480.
    if (updateDt_ <= times_ * interval) return;
    ++times_;
    const Size screen = director().screen();
    ixo.evt->post(BATTLE_ROBBERS_EVENT,
                  {data_.Charge, {screen.width - 200, screen.height - 80 - 80 * times_}});
    if (times_ == totalTime) dispose();
}

}  // namespace game::battle
