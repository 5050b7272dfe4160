#pragma once

#include <optional>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// When a story event of a fight may start (`C_Trigger`): all that is given must hold.
struct BattleCondition {
    /// A battle position, and what is asked of the unit there.
    struct OfUnit {
        int pos = 0;
        int64_t value = 0;
        PARTS(OfUnit, pos, value)
    };

    std::optional<int> round;
    std::optional<double> lefttime;       ///< at most so many seconds are left of the round
    std::optional<double> time;           ///< more than so many have passed
    std::optional<int> team1_unit_lives;  ///< at most so many are fighting
    std::optional<int> team2_unit_lives;
    std::vector<int> unit_pos_dead;         ///< all of these are dead or frozen
    std::optional<OfUnit> unit_pos_lefthp;  ///< frozen, or down to this percent of its life
    std::optional<OfUnit> unit_pos_buff;    ///< it holds a buff with an id above this one
    std::optional<OfUnit> unit_pos_skill;   ///< it is using this skill
    FIELDS(BattleCondition, round, lefttime, time, team1_unit_lives, team2_unit_lives,
           unit_pos_dead, unit_pos_lefthp, unit_pos_buff, unit_pos_skill)
};

}  // namespace game
