#pragma once

#include <algorithm>
#include <array>
#include <vector>

#include "app/combat/Fight.h"

namespace game::combat {

class Unit;

/// The leaders' manual skills, from the player's tap to the moment when the battle goes on:
///
///     ask        the tap waits until its leader can follow it
///     handOver   he has taken it (`Unit::qte`), and casts with his next update
///     hold       everybody and everything but the casters stands still
///     countDown  the standstill is over, and they go on with their skills
///     ended      the record and the screen know that the battle goes on
///
/// Holding and ending have lists of their own, since a tap may end a skill before its standstill.
class ManualSkills {
public:
    using Sides = std::array<const std::vector<Unit*>*, 2>;

    /// In place of what waits; of the leader with this guid, or of any.
    void ask(const ManualRequest& request, std::optional<int> guid) { waiting_ = {request, guid}; }
    /// Nothing happens as long as the leader is silenced or the battle is held. What no leader is
    /// left for, or whose skill isn't ready, is dropped.
    void handOver(const Sides& sides, double dt);

    /// A leader has begun to cast. The battle stands still from the step's end on, or for so much
    /// longer.
    void hold(Unit& caster, double time);
    void startHolding();
    /// True when anybody has been asked for something in this step.
    bool countDown(double dt);
    void ended(const Unit& caster) { std::erase(unended_, &caster); }

    bool isBattleHeld() const { return !casters_.empty(); }
    bool holds(const Unit& unit) const { return isBattleHeld() && !has(casters_, unit); }
    /// The end of its skill hasn't been told yet.
    bool isUnended(const Unit& unit) const { return has(unended_, unit); }

    /// For the next round: drops what waits, and holds nobody.
    void reset();

private:
    struct Waiting {
        ManualRequest request;
        std::optional<int> guid;
    };
    struct Begun {
        Unit* caster;
        double time;
    };

    static bool has(const std::vector<Unit*>& units, const Unit& unit) {
        return std::ranges::find(units, &unit) != units.end();
    }

    std::optional<Waiting> waiting_;
    std::vector<Begun> begun_;  ///< in this step
    std::vector<Unit*> casters_;
    double time_ = 0;  ///< that is left of the standstill
    std::vector<Unit*> unended_;
};

}  // namespace game::combat
