/*
 * Shows the seven cards in a pop-up, with rewards filled in once on loading if that activity is
 * found. Their state is fetched on entry, and again at a new game day or a login, since either can
 * make the shown days out of date.
 */
#include "app/module/activity/NewCheckInPushUIController.h"

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/events/ClockEvents.h"
#include "app/events/LoginEvents.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "proto/activity.pb.h"

namespace game::activity {

void NewCheckInPushUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    days_ = engine::make<SevenDays>();
    view().get("panel").add(days_);
    if (const Activity* week = ixo.user->activity.hasActivity(activity_kind::SEVEN_DAYS))
        days_->showRewards(week->message->reward_config());
}

void NewCheckInPushUIController::onEnter() {
    days_->fetch();
    for (const Event<>& event : {UPDATE_GAME_DAY, LOGIN_SUCCESS})
        ixo.evt->regist(this, event, [this] { days_->fetch(); });
}

}  // namespace game::activity
