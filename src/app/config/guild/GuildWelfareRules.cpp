/*
 * Turns the parameter of a guild's welfare level into diamonds for a number of members.
 */
#include "app/config/guild/GuildWelfareRules.h"

#include <algorithm>

#include "app/config/Const.h"
#include "app/config/guild/GuildBuildingRules.h"

namespace game {

int64_t guildWelfare(const Tables& tables, int welfareLevel, int members, bool reduced) {
    const std::vector<double> share =
        guildParameter(tables, mainAtt(GuildBuilding::WELFARE), std::max(welfareLevel, 1));
    if (share.empty()) return 0;
    const int percent = reduced ? tables.constants().GH_COST_WELFARE : 100;
    // The fraction is dropped once, from the total, not from each member's part.
    return int64_t(share.front() * members * percent / 100);
}

}  // namespace game
