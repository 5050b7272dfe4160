#pragma once

#include "app/combat/Fight.h"
#include "app/combat/skills/Hits.h"

/// How a skill begins. Timeline.h runs it from there.
namespace game::combat {

/// The attack or skill that a unit is in the middle of.
struct Attack {
    Skill* skill = nullptr;
    std::vector<Target> tag;
    std::vector<double> att_cd;    ///< the time of each hit, then of the end
    std::optional<double> ext_cd;  ///< when the motion of a normal attack ends, and a wait begins
    double dt = 0;                 ///< since it began
    double sing_end = 0;           ///< above 0 while the unit sings before the skill goes off
    int hit_idx = 0;               ///< the hits so far
    int hit_num = 0;
    double total_value = 0;  ///< the damage so far
    std::optional<Point> point;

    /// Cast by hand, or aimed by the story: no control effect interrupts it.
    bool manual = false;
    int skill_idx = 0;  ///< its button
    int taps = 0;       ///< of a charge

    std::optional<double> att_cd_2;     ///< when a dash leaps, until it has
    std::optional<double> finish_time;  ///< a channel repeats until its unit's clock shows this
};

/// Starts what a unit has chosen by itself, or the story for it. Nothing happens without a target.
void attack(Skill& skill, Actions actions);
/// Starts a leader's manual skill, with or without a target.
void qte_attack(Skill& skill, const ManualRequest& request, Actions actions);
/// Goes on with the manual skill that a leader is in, or counts a tap of its charge.
void qte_continue(Unit& leader, const ManualRequest& request, Actions actions);
/// A manual skill goes off, at once or after its song, and holds the battle.
void performManual(Attack& cast, Actions actions);
/// Starts one more repeat of a channel; false when nobody is left for it.
bool sub_attack(Attack& channel);

}  // namespace game::combat
