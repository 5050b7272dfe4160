#pragma once

#include <span>

#include "app/combat/record/BattleRecord.h"

namespace game::combat {

class Fight;
struct Skill;
class Unit;

/// Counts the manual skills and combos that the player's units use in a stage, for the server.
class SkillLog {
public:
    /// Until then it counts nothing. Skills that take a button's place later aren't counted.
    void start(int64_t stage, std::span<Unit* const> units);
    void do_skill(const Unit& unit, const Skill& skill);
    /// With the life that each unit has now.
    std::optional<SkillUses> summary(const Fight& fight) const;

private:
    std::optional<SkillUses> uses_;
};

}  // namespace game::combat
