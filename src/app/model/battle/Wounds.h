#pragma once

#include <algorithm>
#include <cstdint>

namespace game {

/// How much is left of somebody's life or SP, from 0 to 100.
constexpr double percentOf(double left, double most) { return most > 0 ? 100 * left / most : 0; }

/// How somebody has come out of earlier fights: a climber of the tower, or an enemy whom many
/// fight one after another.
struct Wounds {
    static constexpr double DEAD = -1;
    static constexpr int EVERY_ENEMY = 999;

    int idx = 0;             ///< names an enemy: its guid less 100
    int64_t char_id = 0;     ///< names a hero; LEADER for the leader
    int64_t monster_id = 0;  ///< which that enemy must be, unless 0
    double cost_hp = 0;      ///< the life that is lost, or DEAD
    double left_sp = 0;

    bool isDead() const { return cost_hp < 0; }
    /// What is left of so much life. Whoever isn't dead has a point of it at least.
    double leftOf(double most) const { return isDead() ? 0 : std::max(most - cost_hp, 1.0); }
    /// The same for an enemy as it enters a fight. Others may have taken the last of a boss's life
    /// meanwhile, so one with exactly nothing left enters dead.
    double leftOfEnemy(double most) const {
        const double left = most - cost_hp;
        return isDead() ? 0 : left < 0 ? 1 : left;
    }

    /// The `cost_hp` of somebody who has so much life left after a fight.
    static double costOf(double most, double left) {
        return left > 0 ? std::max(most - left, 0.0) : DEAD;
    }
};

}  // namespace game
