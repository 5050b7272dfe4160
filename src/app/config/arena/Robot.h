#pragma once

#include <vector>

#include "app/config/goods/Weighted.h"
#include "app/config/table/Values.h"

/// The made-up players of the ladder.
namespace game {

/// Which special robots the players of some ranks meet, and how strong they are.
struct Sprobot_RefreshRow {
    static constexpr const char* TABLE = "Sprobot_Refresh";
    int ID = 0;
    Range RANGE;
    int ATT_AID = 0;                ///< unused: percent
    int PR = 0;                     ///< unused: percent of the lists that have one
    std::vector<Weighted> LIBRARY;  ///< Sprobot
    COLUMNS(Sprobot_RefreshRow, ID, RANGE, ATT_AID, PR, LIBRARY)
};

/// What is added to the plain robots of a job.
struct RobotRow {
    static constexpr const char* TABLE = "Robot";
    int Job_Type = 0;
    int AI_Type = 0;
    int An_Crit = 0;
    int Att_Dis = 0;
    int Att_SP = 0;
    int Crit = 0;
    int Crit_Power = 0;
    int Dodge = 0;
    int HP = 0;
    int Hit = 0;
    int K_Base = 0;
    int Magic_At = 0;
    int Magic_Def = 0;
    int Magic_Reduction = 0;
    int Magic_Through = 0;
    int Move_SP = 0;
    int Nor_Skill = 0;
    int Physics_At = 0;
    int Physics_Def = 0;
    int Physics_Reduction = 0;
    int Physics_Through = 0;
    int Skill_List = 0;
    COLUMNS(RobotRow, Job_Type, AI_Type, An_Crit, Att_Dis, Att_SP, Crit, Crit_Power, Dodge, HP, Hit,
            K_Base, Magic_At, Magic_Def, Magic_Reduction, Magic_Through, Move_SP, Nor_Skill,
            Physics_At, Physics_Def, Physics_Reduction, Physics_Through, Skill_List)
};

/// The plain robots that fill a new ladder, from the rank after the row before down to RANK.
struct Robot_PoolRow {
    static constexpr const char* TABLE = "Robot_Pool";
    int64_t ID = 0;
    int LEVEL = 0;
    int RANK = 0;
    Range RANGE;            ///< the aptitudes of their pets
    std::vector<int> ATTR;  ///< percent of their strength; the server picks one
    COLUMNS(Robot_PoolRow, ID, LEVEL, RANK, RANGE, ATTR)
};

}  // namespace game
