/*
 * Copies limits from the tables into the role's data, where they stay as they are until this runs
 * again, so it has to follow a change of the leader's level or the VIP level.
 */
#include "server/game/roles/Allowances.h"

#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/store/CoinPurchaseRules.h"
#include "app/config/store/VIP.h"
#include "server/game/Role.h"

namespace server {

void updateAllowances(Role& role) {
    pb::RoleData& data = role.data();
    data.mutable_php()->set_limit(game::getTpData(role.tables(), role.level()).TOTAL);
    const auto* vip = role.tables().find<game::VIPRow>(data.mutable_vip_info()->vip_level());
    // A VIP level without a row leaves the remaining limits untouched.
    if (!vip) return;
    data.mutable_php()->set_max_buy_times(vip->STA_TIMES);
    pb::OrunTouch& coins = *data.mutable_orun_touch();
    coins.set_max_times(vip->BUYCOIN_TIMES);
    coins.set_next_orun(game::leastCoins(role.tables(), vip->VIPLV, int(coins.cur_times())));
    data.mutable_pve()->mutable_relic_list()->set_reset_limit(vip->YIJI_TIMES);
}

}  // namespace server
