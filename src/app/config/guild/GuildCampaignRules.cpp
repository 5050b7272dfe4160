/*
 * Looks up the diamond price of new campaign fights; counts outside the configured list cost a
 * fixed 30.
 */
#include "app/config/guild/GuildCampaignRules.h"

#include "app/config/Const.h"

namespace game {

int guildFightsPrice(const Tables& tables, int bought) {
    constexpr int UNLISTED = 30;
    const std::vector<int>& prices = tables.constants().GROUP_PVE_CHANGE_MONEY;
    return bought >= 0 && bought < std::ssize(prices) ? prices[size_t(bought)] : UNLISTED;
}

}  // namespace game
