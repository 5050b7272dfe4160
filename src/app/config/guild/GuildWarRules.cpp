/*
 * Answers questions about the territory war from the config tables: what a revival costs, which
 * row rewards a rank, and what share of a guild's stores its attackers win.
 */
#include "app/config/guild/GuildWarRules.h"

#include "app/config/Const.h"
#include "app/config/guild/gh_pvp_fuhuo.h"

namespace game {

int revivalPrice(const Tables& tables, int revival) {
    constexpr int WITHOUT_A_ROW = 10;
    const auto* row = tables.all<gh_pvp_fuhuoRow>().first(
        [&](const gh_pvp_fuhuoRow& price) { return price.times.holds(revival); });
    return row ? int(row->cost.count) : WITHOUT_A_ROW;
}

const ghpvp_rewardRow* territoryReward(const Tables& tables, int guildLevel, int rank) {
    return tables.all<ghpvp_rewardRow>().first([&](const ghpvp_rewardRow& row) {
        return row.Type.holds(guildLevel) && row.r_pai.holds(rank);
    });
}

WarSpoils warSpoils(const Tables& tables, int64_t points, int64_t diamonds) {
    const auto& constants = tables.constants();
    const auto share = [](int64_t whole, int percent) {
        // Taking the hundreds apart first keeps large amounts from overflowing, and the result
        // still rounds down: 250 at 15 percent gives 30 + 7 = 37.
        return whole / 100 * percent + whole % 100 * percent / 100;
    };
    return {share(points, constants.GH_COST_SHENQI), share(diamonds, constants.GH_COST_WELFARE)};
}

}  // namespace game
