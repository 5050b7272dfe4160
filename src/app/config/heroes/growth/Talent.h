#pragma once

#include "app/config/table/Values.h"

namespace game {

struct TalentPrice {
    int64_t coins = 0;
    int64_t points = 0;
    PARTS(TalentPrice, coins, points)
};

/// Either an attribute and its value at level 1, or a buff (an id of more than four digits) and
/// what is raised of it.
struct TalentEffect {
    enum Raised { VALUE = 1, DURATION = 2, CHANCE = 3 };
    int64_t target = 0;
    double value = 0;
    bool onBuff() const { return target > 9999; }
    PARTS(TalentEffect, target, value)
};

/// Something a hero or pet can learn in its talent tree, or is born with.
struct TalentRow {
    static constexpr const char* TABLE = "Talent";

    int64_t Talent_ID = 0;
    TextId Talent_Name;
    TextId Talent_Dsr;
    TextId Effect_Dsr;  ///< "{1}" stands for the value
    int Max_Level = 0;
    TalentPrice Upgrade_Need;
    TalentEffect Base_Effect;
    double Grow_Effect = 0;    ///< per level
    int64_t Skill_Effect = 0;  ///< the skill whose added buff it raises
    int64_t ICON = 0;          ///< the skill or talent whose picture it shows, 0 for its own

    COLUMNS(TalentRow, Talent_ID, Talent_Name, Talent_Dsr, Effect_Dsr, Max_Level, Upgrade_Need,
            Base_Effect, Grow_Effect, Skill_Effect, ICON)
};

}  // namespace game
