#pragma once

#include <string_view>
#include <vector>

#include "app/config/arena/PVP_Rank.h"
#include "app/config/arena/PVP_Score.h"
#include "app/config/arena/Sprobot.h"
#include "app/config/table/Tables.h"

/// The ladder on which players fight for ranks.
namespace game {

constexpr int LAST_LADDER_RANK = 20000;
constexpr int FIGHT_NUM = 5;            ///< free fights a day
constexpr int FIGHT_INTERVEL = 5 * 60;  ///< seconds of rest after each
constexpr int RESET_COST = 10;          ///< diamonds that end the rest
constexpr int WIN_SCORE = 2, LOSS_SCORE = 1;

int ladderFightsLeft(int fought, int bought);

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
