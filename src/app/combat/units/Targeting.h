#pragma once

#include <functional>

#include "app/combat/record/Actions.h"

namespace game::combat {

class Unit;

/// Whom a unit fights, and its way there. Others count where they stood when the step began.
class Targeting {
public:
    explicit Targeting(Unit& unit) : unit_(unit) {}

    /// The target, which may have fallen since.
    Unit* target() const { return target_; }
    /// Whether the unit may attack from where it stands. It may turn to a nearer enemy for that.
    bool check_target(Actions actions);
    /// Chooses a taunter, the target it has, one in its lane, or the nearest; true when the unit
    /// stands where it can attack it.
    bool find_target(Actions actions, bool ignore_lane = false);
    /// The target for a skill, whatever its distance; null when no enemy is left.
    Unit* get_target(bool ignore_lane = false);
    /// The unit has leapt to this one.
    void standAt(Unit& target) { choose(&target, true, {}); }
    /// The gap between the two bodies.
    double get_distance(const Unit& other) const;

    /// One step towards the target, or along the walk that it has been sent on.
    void move(double dt, Actions actions);
    void do_idle(Actions actions) {
        if (walking_) halt(actions);
    }

    /// Sends the unit along its own lane, deaf to all enemies until it arrives.
    void sendTo(double x, std::function<void()> arrived);
    std::optional<double> destination() const {
        return errand_ ? std::optional(errand_->destx) : std::nullopt;
    }
    /// How far it has come on that walk, in percent; -1 once it has arrived.
    double move_percent() const { return movePercent_; }

    /// Forgets everything, for a new round.
    void reset();

private:
    struct Errand {
        double start;
        double destx;
        std::function<void()> cb;
    };
    struct Nearest {
        Unit* unit = nullptr;
        double distance = 10000;
    };

    bool hasValidTarget() const;
    Nearest nearest(bool ownLaneOnly) const;
    Point ending(const Unit& target) const;
    bool standsRight(const Unit& target) const { return ending(target) == Point{}; }
    bool choose(Unit* target, bool inPlace, Actions actions);
    Point goal() const;
    void followErrand();
    void halt(Actions actions);

    Unit& unit_;
    Unit* target_ = nullptr;
    bool inPlace_ = false;
    bool walking_ = false;
    std::optional<Errand> errand_;
    double movePercent_ = 0;
};

}  // namespace game::combat
