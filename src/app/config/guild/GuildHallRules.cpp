/*
 * Works out the prices and payouts of a guild's daily life from the constants table. Only the
 * welfare also depends on an upgrade level, which it reads through the attribute functions of the
 * guild's buildings.
 */
#include "app/config/guild/GuildHallRules.h"

#include <algorithm>
#include <array>

#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildRules.h"

namespace game {

int donationCost(const Tables& tables, int kind) {
    const auto& c = tables.constants();
    return std::array{c.GROUP_CONTRIBUTE_1_COST, c.GROUP_CONTRIBUTE_2_COST,
                      c.GROUP_CONTRIBUTE_3_COST}
        .at(size_t(kind - 1));
}

ContributionOffer contributionOffer(const Tables& tables, int type) {
    const auto& c = tables.constants();
    const std::array<ContributionOffer, CONTRIBUTION_OFFERS> offers{{
        {{ITEM_COIN_ID, c.GROUP_ORUN_BUY_CONTRIBUTION_COST}, c.GROUP_ORUN_BUY_CONTRIBUTION_REWARD},
        {{ITEM_DIAMOND_ID, c.GROUP_DIAMOND_BUY_CONTRIBUTION_COST},
         c.GROUP_DIAMOND_BUY_CONTRIBUTION_REWARD},
        {{ITEM_DIAMOND_ID, c.GROUP_DIAMOND2_BUY_CONTRIBUTION_COST},
         c.GROUP_DIAMOND2_BUY_CONTRIBUTION_REWARD},
    }};
    // Types count from 1, and at() throws for anything outside 1 to 3, including 0, which wraps
    // round.
    return offers.at(size_t(type - 1));
}

int64_t guildWelfare(const Tables& tables, int welfareLevel, int members, bool reduced) {
    // Level 0 is read as level 1, the default level of the welfare attribute.
    const std::vector<double> share =
        guildParameter(tables, mainAtt(GuildBuilding::WELFARE), std::max(welfareLevel, 1));
    if (share.empty()) return 0;
    const int percent = reduced ? tables.constants().GH_COST_WELFARE : 100;
    // Multiplies before dividing and drops the fraction only at the end: a share of 5 for 7
    // members at 50 percent is 17.5 and pays 17.
    return int64_t(share.front() * members * percent / 100);
}

int guildFightsPrice(const Tables& tables, int bought) {
    constexpr int UNLISTED = 30;
    const std::vector<int>& prices = tables.constants().GROUP_PVE_CHANGE_MONEY;
    return bought >= 0 && bought < std::ssize(prices) ? prices[size_t(bought)] : UNLISTED;
}

}  // namespace game
