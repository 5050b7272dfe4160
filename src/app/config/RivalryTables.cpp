/*
 * Instantiates readTable explicitly for the rows of the ladder, the territory war and the team
 * fights. The template's body is compiled here for each of these rows, and callers elsewhere need
 * only its declaration to link. Each row type may have just one such instantiation in the program,
 * and its header must be included above, as the type has to be complete.
 */
#include "app/config/Influence_Buff.h"
#include "app/config/Influence_Buy.h"
#include "app/config/Influence_Mine.h"
#include "app/config/Influence_Openbox.h"
#include "app/config/Influence_Reward.h"
#include "app/config/Influence_Upgrade.h"
#include "app/config/Influence_World.h"
#include "app/config/PVP_Rank.h"
#include "app/config/PVP_Reward.h"
#include "app/config/PVP_Score.h"
#include "app/config/Pvp_refresh.h"
#include "app/config/Sprobot.h"
#include "app/config/TableReader.h"
#include "app/config/Team_Fight_Date.h"
#include "app/config/Team_Fight_Goal.h"
#include "app/config/Team_Fight_Reward.h"
#include "app/config/Team_Fight_Skill.h"
#include "app/config/War.h"

namespace game {

// The row type is deduced from the return type Table<PVP_RankRow>, so readTable needs no angle
// brackets. The parameter is the same in every line and could not tell the rows apart.
template Table<PVP_RankRow> readTable(std::string_view);
template Table<PVP_ScoreRow> readTable(std::string_view);
template Table<Pvp_refreshRow> readTable(std::string_view);
template Table<PVP_RewardRow> readTable(std::string_view);
template Table<WarRow> readTable(std::string_view);
template Table<SprobotRow> readTable(std::string_view);
template Table<Influence_UpgradeRow> readTable(std::string_view);
template Table<Influence_MineRow> readTable(std::string_view);
template Table<Influence_BuffRow> readTable(std::string_view);
template Table<Influence_WorldRow> readTable(std::string_view);
template Table<Influence_BuyRow> readTable(std::string_view);
template Table<Influence_OpenboxRow> readTable(std::string_view);
template Table<Influence_RewardRow> readTable(std::string_view);
template Table<Team_Fight_DateRow> readTable(std::string_view);
template Table<Team_Fight_GoalRow> readTable(std::string_view);
template Table<Team_Fight_RewardRow> readTable(std::string_view);
template Table<Team_Fight_SkillRow> readTable(std::string_view);

}  // namespace game
