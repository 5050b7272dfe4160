#pragma once

#include <array>
#include <vector>

#include "app/config/Units.h"

namespace game {

/// One kind of enemy, or a friend who joins for a single battle. Its numbers are the battle's
/// numbers, nothing grows; its body is a character's.
struct MonsterRow {
    static constexpr const char* TABLE = "Monster";

    int64_t ID = 0;
    TextId NAME_ID;
    int64_t C_ID = 0;  ///< the character whose body it has
    AiType AI_Type = AiType::FIGHTER;
    Job Job_Type = Job::GENERAL;
    AttackKind Att_Type = AttackKind::PHYSICAL_LANE;  ///< for choosing targets

    double Att_SP = 0;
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

    template <class Columns>
    static void columns(Columns& c) {
        using R = MonsterRow;
        c("ID", &R::ID);
        c("NAME_ID", &R::NAME_ID);
        c("C_ID", &R::C_ID);
        c("AI_Type", &R::AI_Type);
        c("Job_Type", &R::Job_Type);
        c("Att_Type", &R::Att_Type);
        c("Att_SP", &R::Att_SP);
        c("Move_SP", &R::Move_SP);
        c("HP", &R::HP);
        c("Physics_At", &R::Physics_At);
        c("Magic_At", &R::Magic_At);
        c("Physics_Def", &R::Physics_Def);
        c("Magic_Def", &R::Magic_Def);
        c("Physics_Reduction", &R::Physics_Reduction);
        c("Magic_Reduction", &R::Magic_Reduction);
        c("Physics_Through", &R::Physics_Through);
        c("Magic_Through", &R::Magic_Through);
        c("Hit", &R::Hit);
        c("Dodge", &R::Dodge);
        c("Crit", &R::Crit);
        c("Crit_Power", &R::Crit_Power);
        c("Qualifications", &R::Qualifications);
        c("K_Base", &R::K_Base);
        c("SP_POWER", &R::SP_POWER);
        c("LIMIT_SP", &R::LIMIT_SP);
        c("RECOVER_SP", &R::RECOVER_SP);
        c("INITIAL_SP", &R::INITIAL_SP);
        c("Regular_Dam", &R::Regular_Dam);
        c("Star_Level", &R::Star_Level);
        c("Nor_Skill", &R::Nor_Skill);
        c("Skill_List", &R::Skill_List);
        c("Passive_Skill_1", &R::Passive_Skill_1);
        c("Passive_Skill_2", &R::Passive_Skill_2);
        c("Passive_Skill_3", &R::Passive_Skill_3);
        c("Passive_Skill_4", &R::Passive_Skill_4);
        c("Combo_Skill", &R::Combo_Skill);
        c("Zoom", &R::Zoom);
        c("Combo_Zoom", &R::Combo_Zoom);
        c("Ti_Type", &R::Ti_Type);
    }
};

}  // namespace game
