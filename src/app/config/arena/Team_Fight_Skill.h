#pragma once

#include "app/config/table/Values.h"

namespace game {

/// A skill that a competition team can choose.
struct Team_Fight_SkillRow {
    static constexpr const char* TABLE = "Team_Fight_Skill";
    int64_t Skill = 0;
    COLUMNS(Team_Fight_SkillRow, Skill)
};

}  // namespace game
