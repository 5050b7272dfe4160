#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "app/config/heroes/Units.h"

namespace game {

/// One kind of enemy, or a friend who joins for a single battle. Nothing grows: only a stage's
/// `Att_Aid` makes more or less of its life and strength. Its body is a character's.
struct MonsterRow {
    static constexpr const char* TABLE = "Monster";

    int64_t ID = 0;
    TextId NAME_ID;
    int64_t C_ID = 0;  ///< the character whose body it has
    AiType AI_Type = AiType::FIGHTER;
    Job Job_Type = Job::GENERAL;
    AttackKind Att_Type = AttackKind::PHYSICAL_LANE;  ///< for choosing targets

    First<double> Att_SP;
    double Move_SP = 0;
    double HP = 0;
    double Physics_At = 0, Magic_At = 0;
    double Physics_Def = 0, Magic_Def = 0;
    double Physics_Reduction = 0, Magic_Reduction = 0;
    double Physics_Through = 0, Magic_Through = 0;
    double Hit = 0, Dodge = 0;
    double Crit = 0, Crit_Power = 0;
    int Qualifications = 0;
    std::array<double, 10> K_Base{};  ///< resistances from ANTI_TIAOXIN to ANTI_MOVE_SP
    double SP_POWER = 100;            ///< percent of every gain of SP
    double LIMIT_SP = 0;
    double RECOVER_SP = 0;
    double INITIAL_SP = 0;
    int Regular_Dam = 2;  ///< 1: its skills lose the flat part of their damage
    int Star_Level = 0;   ///< opens the skills up to this star

    SkillEntry Nor_Skill;
    std::vector<SkillEntry> Skill_List;
    std::vector<SkillEntry> Passive_Skill_1, Passive_Skill_2, Passive_Skill_3, Passive_Skill_4;
    SkillEntry Combo_Skill;

    double Zoom = 1000;        ///< × 1000, in place of the body's own
    double Combo_Zoom = 1000;  ///< × 1000
    int Ti_Type = 2;           ///< body size, 1 to 4

    // For the designers: a battle takes range and sounds from the body.
    std::string CN_NAME;  ///< a working name
    double Att_Dis = 0;
    double An_Crit = 0;
    std::map<std::string, std::string> Voice;
    MaybeText Strike_Voice;

    COLUMNS(MonsterRow, ID, NAME_ID, C_ID, AI_Type, Job_Type, Att_Type, Att_SP, Move_SP, HP,
            Physics_At, Magic_At, Physics_Def, Magic_Def, Physics_Reduction, Magic_Reduction,
            Physics_Through, Magic_Through, Hit, Dodge, Crit, Crit_Power, Qualifications, K_Base,
            SP_POWER, LIMIT_SP, RECOVER_SP, INITIAL_SP, Regular_Dam, Star_Level, Nor_Skill,
            Skill_List, Passive_Skill_1, Passive_Skill_2, Passive_Skill_3, Passive_Skill_4,
            Combo_Skill, Zoom, Combo_Zoom, Ti_Type, CN_NAME, Att_Dis, An_Crit, Voice, Strike_Voice)
};

}  // namespace game
