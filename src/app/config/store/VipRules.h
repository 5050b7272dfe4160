#pragma once

#include <vector>

#include "app/config/store/VIP.h"
#include "app/config/table/Tables.h"

/// What VIP levels earn.
namespace game {

constexpr int VIP_MAX = 15;

/// The reward for reaching a score; null when there is none.
const VIP_rewardRow* vipReward(const Tables& tables, int score);

enum class VipRewardState { AHEAD = 0, WAITING = 1, CLAIMED = 2 };
/// The claimed rewards are named by their ids.
VipRewardState vipRewardState(const Tables& tables, int level, int score,
                              const std::vector<int>& claimed);

/// The score with which a level is reached; beyond the last level, that of the last.
int vipThreshold(const Tables& tables, int level);

/// From this level on there is a gift every day.
constexpr int VIP_GIFT_LEVEL = 4;
/// For how many days it waits; `lastDay` is that of the last claim, 0 for never.
constexpr int64_t vipGiftDays(int64_t lastDay, int64_t today) {
    return lastDay == 0 ? 1 : today - lastDay;
}
std::vector<ItemCount> vipGift(int64_t days);

}  // namespace game
