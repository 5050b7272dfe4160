/*
 * Works out from the VIP tables what a score has earned and whether it still waits to be claimed.
 */
#include "app/config/store/VipRules.h"

#include <algorithm>

#include "app/config/goods/ItemIds.h"

namespace game {

const VIP_rewardRow* vipReward(const Tables& tables, int score) {
    return tables.all<VIP_rewardRow>().first(
        [&](const VIP_rewardRow& row) { return row.RECHARGE == score; });
}

VipRewardState vipRewardState(const Tables& tables, int level, int score,
                              const std::vector<int>& claimed) {
    const VIPRow* vip = tables.find<VIPRow>(level);
    if (!vip || vip->RECHARGE.empty() || score < vip->RECHARGE.front())
        return VipRewardState::AHEAD;
    // An unclaimed reward wins over thresholds still ahead. With thresholds 100 and 300 and a
    // score of 150, the state is WAITING until the reward for 100 is claimed, then AHEAD. A
    // threshold without a reward row can't hold anything back.
    for (const int threshold : vip->RECHARGE) {
        if (threshold > score) continue;
        const VIP_rewardRow* reward = vipReward(tables, threshold);
        if (reward && std::count(claimed.begin(), claimed.end(), reward->ID) == 0)
            return VipRewardState::WAITING;
    }
    return vip->RECHARGE.back() > score ? VipRewardState::AHEAD : VipRewardState::CLAIMED;
}

int vipThreshold(const Tables& tables, int level) {
    // Level 20 is read as 15; a level without scores makes at() throw.
    return tables.get<VIPRow>(std::clamp(level, 0, VIP_MAX)).RECHARGE.at(0);
}

std::vector<ItemCount> vipGift(int64_t days) {
    constexpr int64_t EACH_DAY = 100;
    return {{ITEM_DIAMOND_ID, days * EACH_DAY}, {ITEM_VIP_SCORE_ID, days * EACH_DAY}};
}

}  // namespace game
