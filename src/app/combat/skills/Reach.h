#pragma once

#include <vector>

#include "app/combat/skills/Skill.h"

namespace game::combat {

/// What some kinds of range go by.
struct Aim {
    std::optional<Point> point;  ///< of a manual skill or a zone
    Unit* unit = nullptr;        ///< the one that set a passive skill off
};

/// The units that a skill reaches now, by where everybody stood when the step began.
std::vector<Unit*> get_tag(const Skill& skill, const Aim& aim = {});

/// Whether the skill lands on a point, or only on a unit that it is given.
bool needsPoint(const Skill& skill);
bool needsUnit(const Skill& skill);
/// Where a skill lands that nobody has aimed: at its owner's target, or else at its owner.
Point ownAim(const Skill& skill);
/// Where the unit stands that the story has aimed the skill at, if the skill can reach it.
std::optional<Point> storysAim(const Skill& skill);

}  // namespace game::combat
