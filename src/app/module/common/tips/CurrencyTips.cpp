/*
 * Fills the currency call-outs from the player's role data. The two simple ones write their amount
 * once when loaded, while the stamina one rewrites its texts on a timer, because its times run
 * down while it is open.
 */
#include "app/module/common/tips/CurrencyTips.h"

#include "app/Registry.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/controls/Labels.h"
#include "app/utils/AmountsAndTimes.h"

namespace game::common {

namespace {

constexpr const char* NO_TIME = "--:--:--";

}  // namespace

void PhyPowerTipController::viewDidLoad() {
    write(view(), "phy_timeText", ixo.text("goods.stamina_refills"));
    updateInfo();
    // The direct call above fills the labels at once, before the timer first fires.
    every(1, [this] { updateInfo(); });
}

void PhyPowerTipController::updateInfo() {
    const PhyPower& power = ixo.user->role.phypower;
    // With the gift due at 1000 and the clock at 940, 60 seconds are left; from 0 downwards the
    // dashes are shown.
    const int64_t toGift = power.next_free_time.seconds - ixo.time->nowtime().seconds;
    write(view(), "phy_buyText", formatText("{1}/{2}", power.cur_buy_times, power.max_buy_times));
    write(view(), "phy_nextText",
          power.left_recover_power > 0 ? toCountTime(power.left_recover_time) : NO_TIME);
    write(view(), "phy_allText", toGift > 0 ? toCountTime(double(toGift)) : NO_TIME);
}

void OrunTipController::viewDidLoad() { write(view(), "orunText", formatn(ixo.user->role.zcoin)); }

void DiamondTipController::viewDidLoad() {
    write(view(), "diamondText", formatn(ixo.user->role.diamond));
}

}  // namespace game::common
