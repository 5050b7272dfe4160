/*
 * Answers what is going on from `current` and how far the player is from `state()`, which gives an
 * empty message before the first one arrives, so that readers need no null check. Red points are
 * kept in `pointList` by kind, and a change is announced only when the caller asks for it.
 */
#include "app/model/ActivityListData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/ActivityConf.h"
#include "app/config/ActivityOffers.h"
#include "app/config/ActivityRules.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "proto/activity.pb.h"

namespace game {

int Activity::kind() const { return activityKind(id); }

const Activity* ActivityListData::hasActivity(int kind) const {
    const auto found = std::ranges::find(current, kind, &Activity::kind);
    return found == current.end() ? nullptr : &*found;
}

std::optional<int> ActivityListData::tabOf(int kind) const {
    int tab = 0;
    for (const Activity& activity : current) {
        // A kind without a config row has no tab and isn't counted: of three activities whose
        // second has no row, the third gets tab 2.
        if (!ixo.data->find<ActivityConfRow>(activity.kind())) continue;
        ++tab;
        if (activity.kind() == kind) return tab;
    }
    return {};
}

const pb::ActivityState& ActivityListData::state() const {
    return info ? *info : pb::ActivityState::default_instance();
}

bool ActivityListData::isDoubleReward(int kind) const {
    const Activity* activity = hasActivity(Activity_DoubleRow::KIND);
    return activity && activity->message &&
           std::ranges::count(
               activity->message->reward_config().double_reward_conf().double_types(), kind) > 0;
}

bool ActivityListData::getNewCheckInStatus(int day) const {
    return std::ranges::count(state().new_qian_dao().got_reward_days(), day) > 0;
}

void ActivityListData::updatePointGodOfWealth(bool notify) {
    if (!state().has_cai_shen_dao()) return;
    const auto& draws = state().cai_shen_dao();
    const int price = fortuneDrawPrice(*ixo.data, int(draws.level()));
    // A price of 0 or less puts the point out; a price of 50 lights it from 50 diamonds on.
    setSingleFlag(draws.activity_id(), price > 0 && price <= ixo.user->role.diamond, notify);
}

void ActivityListData::setSingleFlag(int64_t activity, bool lit, bool notify) {
    if (lit)
        pointList[activityKind(activity)] = 1;
    else
        pointList.erase(activityKind(activity));
    if (notify) ixo.evt->post(ACTIVITY_UPDATE_POINT);
}

}  // namespace game
