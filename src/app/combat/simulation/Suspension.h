#pragma once

#include <algorithm>
#include <vector>

namespace game::combat {

class Unit;

/// The standstill of everybody and everything but the hero who casts a manual skill.
class Suspension {
public:
    /// Asks for it in the middle of a step; `startRequested` begins it at the step's end.
    void request(Unit& caster, double time);
    void startRequested();
    /// Begins it at once, or lengthens it.
    void suspend(Unit& caster, double time);
    /// Ends it at once, and forgets what was asked for.
    void resume();

    /// True when it has ended with this step: its casters are then asked to go on with their
    /// skills.
    bool countDown(double dt);

    bool isActive() const { return !casters_.empty(); }
    bool holds(const Unit& unit) const {
        return isActive() && std::ranges::find(casters_, &unit) == casters_.end();
    }

private:
    struct Request {
        Unit* caster;
        double time;
    };

    std::vector<Request> requested_;
    std::vector<Unit*> casters_;
    double time_ = 0;
};

}  // namespace game::combat
