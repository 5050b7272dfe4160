#pragma once

#include <string>
#include <vector>

#include "app/config/table/Values.h"

namespace pb {
class ActivityConf;
}

/// Which ranks earn what, as the rule pop-ups list it.
namespace game::common {

struct RankReward {
    std::string label;  ///< "Ranks 4–10"
    std::vector<ItemCount> items;
};

std::vector<RankReward> ladderRewards();
std::vector<RankReward> cupRewards();
std::vector<RankReward> worldBossRewards(int64_t stage);
std::vector<RankReward> weddingBossRewards();
std::vector<RankReward> guildWarRewards(int guildLevel, bool won);
/// Of the rankings by power and by recharge.
std::vector<RankReward> activityRewards(const pb::ActivityConf& conf);
/// Of the ranking by summons.
std::vector<RankReward> scoreRewards(const pb::ActivityConf& conf);

/// In one row.
size_t mostItems(const std::vector<RankReward>& rows);

}  // namespace game::common
