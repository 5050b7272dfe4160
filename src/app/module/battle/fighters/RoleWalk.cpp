/*
 * Moves a unit a step at a time, either to a target or thrown back until it falls below the
 * ground. `pot_d_` decides between the two: `walk` sets it, and `knockAway` relies on `stop` to
 * have cleared it.
 */
#include "app/module/battle/fighters/RoleWalk.h"

#include "app/combat/Field.h"

namespace game::battle {

using namespace engine;

void RoleWalk::walk(Vec2 from, Vec2 to, double speed) {
    stop();
    pot_d_ = to;
    if (from != to) pot_v_ = {speed, speed};
}

void RoleWalk::knockAway(Facing flip, Rect screen, double ground) {
    stop();
    const int back = -signOf(flip);
    pot_v_ = Vec2{1200, 120} * back;
    pot_a_ = {-150.0 * back, -200};
    screen_ = screen;
    ground_ = ground;
}

RoleWalk::Step RoleWalk::advance(Vec2 position, double dt) {
    return pot_d_ ? Step{approach(position, dt)} : fly(position, dt);
}

Vec2 RoleWalk::approach(Vec2 position, double dt) {
    const Vec2 next{combat::approach(position.x, pot_d_->x, pot_v_.x * dt),
                    combat::approach(position.y, pot_d_->y, pot_v_.y * dt)};
    if (next == *pot_d_) stop();
    return next;
}

RoleWalk::Step RoleWalk::fly(Vec2 position, double dt) {
    const bool crashed = pot_v_.x > 0 ? position.x >= screen_.right() : position.x <= screen_.x;
    if (crashed) {
        pot_v_.x = -pot_v_.x;
        // The pull still works against the motion, but three times as hard: 1200 with -150 becomes
        // -1200 with 450.
        pot_a_.x *= -3;
        if (pot_v_.y > 0) pot_a_.y *= 3;
    }
    // Has to follow the lines above, which ask whether the unit was still rising when it crashed.
    if (pot_v_.y > 0 && (crashed || position.y >= screen_.top())) pot_v_.y = -pot_v_.y;

    pot_v_ += pot_a_ * dt;
    position += pot_v_ * dt;
    if (position.y < ground_) {
        position.y = ground_;
        stop();
    }
    return {position, crashed};
}

}  // namespace game::battle
