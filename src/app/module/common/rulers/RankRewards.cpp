/*
 * Turns reward tables and activity settings into rows of a label and its items. Each of the reward
 * functions walks one source, filters it where a stage or guild level is given, and keeps the
 * source's order. The label helpers put a range of ranks into words, and mostItems measures the
 * finished rows.
 */
#include "app/module/common/rulers/RankRewards.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/arena/PVP_Reward.h"
#include "app/config/arena/War.h"
#include "app/config/challenge/Boss_Paiming.h"
#include "app/config/guild/ghpvp_reward.h"
#include "app/config/social/Marriage_PumoPM.h"
#include "app/config/table/Tables.h"
#include "app/model/activity/ActivityParsing.h"
#include "proto/activity.pb.h"

namespace game::common {

namespace {

// A `to` of 0 or equal to `from` means a single rank: {1, 0} and {3, 3} take the singular text,
// {4, 10} the plural.
std::string label(Range ranks) {
    const bool one = ranks.to == 0 || ranks.to == ranks.from;
    return ixo.text(one ? "rules.rank_reward" : "rules.ranks_reward", ranks.from, ranks.to);
}

// Here a `to` of -1 marks an open end, a case that label doesn't know; 0 is again a single rank.
std::string bossLabel(Range ranks) {
    const TextName text = ranks.to == 0    ? "rules.boss_rank_reward"
                          : ranks.to == -1 ? "rules.boss_rank_reward_below"
                                           : "rules.boss_ranks_reward";
    return ixo.text(text, ranks.from, ranks.to);
}

}  // namespace

std::vector<RankReward> ladderRewards() {
    std::vector<RankReward> rows;
    for (const auto& row : ixo.data->all<PVP_RewardRow>())
        rows.push_back({label(row.RANK), row.ITEM});
    return rows;
}

std::vector<RankReward> cupRewards() {
    std::vector<RankReward> rows;
    // Player_Am 1 is the winner's row; another number, say 8, goes into the text for the last 8.
    for (const auto& row : ixo.data->all<WarRow>())
        rows.push_back({row.Player_Am == 1 ? ixo.text("rules.cup_winner")
                                           : ixo.text("rules.cup_last", row.Player_Am),
                        row.Reward});
    return rows;
}

std::vector<RankReward> worldBossRewards(int64_t stage) {
    std::vector<RankReward> rows;
    // A stage without rows gives an empty list.
    for (const auto& row : ixo.data->all<Boss_PaimingRow>())
        if (row.Stage_ID == stage) rows.push_back({bossLabel(row.Paiming), row.Item});
    return rows;
}

std::vector<RankReward> weddingBossRewards() {
    std::vector<RankReward> rows;
    for (const auto& row : ixo.data->all<Marriage_PumoPMRow>())
        rows.push_back({bossLabel(row.PaiMing), row.Reward});
    return rows;
}

std::vector<RankReward> guildWarRewards(int guildLevel, bool won) {
    std::vector<RankReward> rows;
    // Type is a range of guild levels. A row carries the items of both outcomes, and `won` picks
    // one.
    for (const auto& row : ixo.data->all<ghpvp_rewardRow>())
        if (row.Type.holds(guildLevel))
            rows.push_back({label(row.r_pai), won ? row.reward_list_win : row.reward_list_lost});
    return rows;
}

std::vector<RankReward> activityRewards(const pb::ActivityConf& conf) {
    std::vector<RankReward> rows;
    // rank_bottom goes in as the range's `from` and rank_top as its `to`, so 4 and 10 read as
    // ranks 4 to 10.
    for (const pb::ActivityCell& cell : conf.rank_conf().apm_desc())
        rows.push_back({label({cell.rank_bottom(), cell.rank_top()}), parseRewards(cell)});
    return rows;
}

std::vector<RankReward> scoreRewards(const pb::ActivityConf& conf) {
    std::vector<RankReward> rows;
    for (const pb::ActivityCell& cell : conf.qjifen_conf().rank_reward())
        rows.push_back({label({cell.bottom(), cell.top()}), parseRewards(cell)});
    return rows;
}

// Without rows it is 0.
size_t mostItems(const std::vector<RankReward>& rows) {
    size_t most = 0;
    for (const RankReward& row : rows) most = std::max(most, row.items.size());
    return most;
}

}  // namespace game::common
