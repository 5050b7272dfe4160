#pragma once

#include <string_view>
#include <vector>

#include "app/config/PVP_Rank.h"
#include "app/config/PVP_Score.h"
#include "app/config/Sprobot.h"
#include "app/config/Tables.h"

/// The ladder on which players fight for ranks.
namespace game {

/// The best rank is 0 for a player who never had one.
bool canClaimRank(const PVP_RankRow& reward, int bestRank, bool claimed);
bool canClaimScore(const PVP_ScoreRow& reward, int64_t points, const std::vector<int>& claimed);

/// Diamonds for other opponents and for one more fight, by how many came before.
int opponentRefreshPrice(const Tables& tables, int refreshes);
int extraFightPrice(const Tables& tables, int bought);

/// The made-up opponent whom a user name stands for ("robot.sp_3_"); null for a player, whose name
/// may look similar.
const SprobotRow* robotOf(const Tables& tables, std::string_view userName);

}  // namespace game
