/*
 * Instantiates tableType for the row types of the arena and team fight tables, so that its code
 * for them is emitted here. Each type must be complete at its line, and may be instantiated
 * explicitly only once in the whole program.
 */
#include "app/config/arena/PVP_Rank.h"
#include "app/config/arena/PVP_Reward.h"
#include "app/config/arena/PVP_Score.h"
#include "app/config/arena/Pvp_refresh.h"
#include "app/config/arena/Robot.h"
#include "app/config/arena/Sprobot.h"
#include "app/config/arena/Team_Fight_Date.h"
#include "app/config/arena/Team_Fight_Goal.h"
#include "app/config/arena/Team_Fight_Reward.h"
#include "app/config/arena/Team_Fight_Skill.h"
#include "app/config/arena/War.h"
#include "app/config/table/TableReader.h"

namespace game {

template const TableType& tableType<PVP_RankRow>();
template const TableType& tableType<Pvp_refreshRow>();
template const TableType& tableType<PVP_RewardRow>();
template const TableType& tableType<PVP_ScoreRow>();
// No header above bears the name of this type, so look for it by its content before removing an
// include that seems unused.
template const TableType& tableType<Robot_PoolRow>();
template const TableType& tableType<RobotRow>();
template const TableType& tableType<Sprobot_RefreshRow>();
template const TableType& tableType<SprobotRow>();
template const TableType& tableType<Team_Fight_DateRow>();
template const TableType& tableType<Team_Fight_GoalRow>();
template const TableType& tableType<Team_Fight_RewardRow>();
template const TableType& tableType<Team_Fight_SkillRow>();
template const TableType& tableType<WarRow>();

}  // namespace game
