// When a promotion's button on the menu has a red dot.
#include "app/Registry.h"
#include "app/config/store/VIP.h"
#include "app/config/store/VipRules.h"
#include "app/config/table/Tables.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/activity/ActivityStates.h"
#include "app/module/activity/promotions/VipExpController.h"
#include "app/services/PointUtils.h"
#include "app/services/town/MainService.h"

namespace game::activity {

namespace {

/// That of the first recharge, and then the next of the VIP levels.
bool rewardWaits() {
    constexpr int WAITS = 1;
    const pb::ActivityState& activities = ixo.user->activity.state();
    if (!activities.has_first_recharge()) return false;
    if (activities.first_recharge().status() == WAITS) return true;
    const int next = ixo.ms->getVipProcess().reward;
    const VIP_rewardRow* row = next ? ixo.data->find<VIP_rewardRow>(next) : nullptr;
    return row && ixo.user->role.vip_score >= row->RECHARGE;
}

const DotRule firstRechargeDot{MenuDot::ActivityFirst, rewardWaits};

bool dailyGiftWaits() { return ixo.user->role.vip_level >= VIP_GIFT_LEVEL && daysOfGifts() > 0; }

const DotRule dailyGiftDot{MenuDot::MenuVip, dailyGiftWaits};

}  // namespace

}  // namespace game::activity
