#pragma once

#include <span>

#include "app/combat/simulation/Simulation.h"
#include "app/config/battle/BattleCondition.h"

namespace game::combat {

/// What the story's battle verbs do to a fight between two steps. None of it enters the record but
/// a combo.
///
///     if (Simulation* fight = battle.core_fight->simulation()) StoryHooks(*fight).add_unit(15);
///
/// Units are named by battle positions: 1 to 10 are the player's slots, 11 to 20 those of the
/// round's wave. A position without a unit throws a CombatError; `Fight::get_role_by_pos` tells
/// beforehand. `set_unstop` and `set_start5` are the simulation's own; attributes are changed on
/// the unit (`Simulation::unit`, `Unit::set_attrib`, `Unit::setHP`).
class StoryHooks {
public:
    explicit StoryHooks(Simulation& fight) : fight_(fight) {}

    /// A frozen unit joins the fight with the next step; a removed one is frozen.
    void add_unit(int position) const { add_one_unit(at(position)); }
    static void add_one_unit(Unit& unit) { unit.freeze = false; }
    void remove_unit(int position) const { at(position).freeze = true; }  ///< unused
    /// Kills the unit, whatever shields it.
    void dead(int position) const;  ///< unused
    /// The unit walks along its lane to `x`, deaf to its enemies.
    void move(int position, double x, std::function<void()> arrived = {}) const;  ///< unused

    /// At level 1 and as if from the unit itself. It may resist.
    void add_buff(int position, int64_t buff) const;
    /// Even above the unit's limit.
    void set_role_sp(int position, double sp) const { at(position).setSP(sp); }
    /// The unit casts any skill at level 1 with this motion, ready or not, in place of what it is
    /// doing. A skill that lands on a point lands on the `target`.
    void skill(int position, int64_t id, const std::string& motion,
               std::optional<int> target = {}) const;
    /// Also in auto fight.
    bool combo(int position) const { return fight_.do_combo(at(position), false); }  ///< unused

    bool check_condition(const BattleCondition& condition) const;

private:
    Unit& at(int position) const;
    bool hasAtMost(int group, std::optional<int> fighting) const;
    bool checkUnits(const BattleCondition& condition) const;

    Simulation& fight_;
};

}  // namespace game::combat
