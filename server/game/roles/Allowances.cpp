#include "server/game/roles/Allowances.h"

#include <algorithm>

#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/store/VIP.h"
#include "server/game/Role.h"

namespace server {

void updateAllowances(Role& role) {
    pb::RoleData& data = role.data();
    data.mutable_php()->set_limit(game::getTpData(role.tables(), role.level()).TOTAL);
    const auto* vip = role.tables().find<game::VIPRow>(data.mutable_vip_info()->vip_level());
    if (!vip) return;
    data.mutable_php()->set_max_buy_times(vip->STA_TIMES);
    data.mutable_orun_touch()->set_max_times(vip->BUYCOIN_TIMES);
    data.mutable_pve()->mutable_relic_list()->set_reset_limit(vip->YIJI_TIMES);
}

void recoverStamina(Role& role) {
    constexpr int64_t STEP = 5 * MINUTE;
    pb::PhyPower& stamina = *role.data().mutable_php();
    const int64_t since = std::min(stamina.last_recover_time(), role.now());  // a clock set back
    const int64_t missing = std::max<int64_t>(0, stamina.limit() - stamina.val());
    const int64_t steps = (role.now() - since) / STEP;
    stamina.set_val(stamina.val() + std::min(steps, missing));
    stamina.set_last_recover_time(missing > steps ? since + steps * STEP : role.now());
}

}  // namespace server
