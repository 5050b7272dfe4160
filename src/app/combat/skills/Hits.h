#pragma once

#include <variant>

#include "app/combat/skills/Reach.h"

/// What a skill does to those it reaches: the rolls, the damage formula, and the buffs.
namespace game::combat {

/// A unit that a cast has chosen, with the luck that was drawn for it.
struct Target {
    Unit* data = nullptr;
    bool mingzhong = true;  ///< it is hit
    bool baoji = false;     ///< critically
};

/// The nth pulse of a zone, from 1.
struct ZonePulse {
    int idx = 1;
};
struct ManualHit {
    double multiplier = 1;  ///< of a charge
};
struct ComboHit {
    int combo_num = 0;  ///< the combos of the chain before this one
    int tag_type = 0;   ///< the marks that it has used up on this target
};
/// What a hit is part of, where that changes its amount.
using HitContext = std::variant<std::monostate, ZonePulse, ManualHit, ComboHit>;

/// A hit, a heal or a tick on its way to a unit, which completes it.
struct Blow {
    Unit& hitter;
    Skill* skill;  ///< none behind a buff that the story gave
    act::Hit hit;
    bool combo = false;    ///< it is shown by the combo's scene, not at once
    bool revived = false;  ///< it has set off a revival already
};

/// Draws whether a cast hits and whether critically.
Target rollTarget(const Skill& skill, Unit& target);
/// The same for the repeats of a channel, which always miss one time in twenty or more.
Target rollChannelTarget(const Skill& skill, Unit& target);
/// For what can't miss: manual skills, zones and combos.
Target rollSureTarget(const Skill& skill, Unit& target);

/// The attack formula, for physical or magical damage.
double calc_hit(const Skill& skill, const Unit& target);
/// What the skill deals before luck and bonuses, healing below 0; nothing when it only buffs.
std::optional<double> hit_func(const Skill& skill, const Unit& target);

/// One hit on one unit, with its buffs and its life steal.
void hit(Skill& skill, const Target& target, Actions actions, const HitContext& context = {},
         bool inCombo = false);
/// Hits all that a follow skill reaches, surely and never critically.
void do_follow(Skill& skill, const Aim& aim, Actions actions);
/// Gives a unit life back, once for each blow that sets it off.
void relive(Skill& skill, Unit& unit, Blow& cause, bool isTheOneHit, Actions actions);

}  // namespace game::combat
