/*
 * Shows the VIPs' daily gift beside the progress to the next VIP level, and collects it. Entering,
 * the two events, a new login and the reply to a claim all lead to refresh, which reads the role
 * data anew. A claim changes nothing on screen until its reply has been parsed.
 */
#include "app/module/activity/promotions/VipExpController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/store/VipRules.h"
#include "app/events/ClockEvents.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/store/MoneyParsing.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/store/vip/Options.h"
#include "engine/text/Label.h"
#include "engine/ui/Bar.h"
#include "proto/money.pb.h"

namespace game::activity {

using namespace engine;

// Compares day numbers and not times. The red dot of the VIP button uses the same count, so the
// dot and the collect button agree.
int64_t daysOfGifts() {
    return vipGiftDays(ixo.user->role.vip_exp_day, TimeData::dayId(ixo.time->nowtime()));
}

void VipExpController::viewDidLoad() {
    view().click("closeButton", [this] { popSelf(); });
    view().click("payButton", [] { ixo.game->openUI(vip::VIP_PAY); });
    view().click("getButton", [this] { claim(); });
}

void VipExpController::onEnter() {
    // The change of day matters because the count of days depends on the clock: a screen left open
    // past it would show the old one.
    for (const Event<>& event : {UPDATE_VIP, UPDATE_GAME_DAY})
        ixo.evt->regist(this, event, [this] { refresh(); });
    refresh();
}

// Exactly one of the three is visible: the pay button below VIP_GIFT_LEVEL, the collect button
// while days wait, and the mark of a collected gift otherwise.
void VipExpController::refresh() {
    const RoleData& role = ixo.user->role;
    const bool entitled = role.vip_level >= VIP_GIFT_LEVEL;
    const int64_t days = daysOfGifts();
    const bool waits = entitled && days > 0;
    showProgress();
    // With nothing to collect, the gift of a single day stands as a sample; with three days
    // waiting, that of three.
    common::fillRewardSlots(view(), "item_", iconsOf(vipGift(waits ? days : 1)),
                            {.showZero = true, .enableTipOnIcon = true});
    view().get("payButton").setVisible(!entitled);
    view().get("getButton").setVisible(waits);
    view().get("gotImage").setVisible(entitled && !waits);

    Label& tip = view().get<Label>("tipText2");
    const int64_t missing = vipThreshold(*ixo.data, VIP_GIFT_LEVEL) - role.vip_score;
    if (!entitled)
        tip.setText(ixo.text("promotion.vip_points_missing", missing));
    else
        tip.setText(waits ? ixo.text("promotion.days_to_collect", days)
                          : ixo.text("promotion.claimed_today"));
}

void VipExpController::showProgress() {
    const RoleData& role = ixo.user->role;
    const bool highest = role.vip_level >= VIP_MAX;
    const int64_t goal = vipThreshold(*ixo.data, role.vip_level + 1);
    common::vipIconIn(view().get("currentLevel"), role.vip_level);
    common::vipIconIn(view().get("nextLevel"), role.vip_level + 1).setVisible(!highest);
    view().get<Label>("expText").setText(highest ? ""
                                                 : formatText("{1}/{2}", role.vip_score, goal));
    // The score is capped at the goal, and whole division rounds down: 999 of 1000 gives 99, so
    // the bar is full only once the goal is reached.
    view().get<Bar>("expbar").setPercent(double(std::min(role.vip_score, goal) * 100 / goal));
    view().get<Label>("tipText1").setText(highest ? ixo.text("promotion.highest_vip_level") : "");
}

void VipExpController::claim() {
    sendRequest("activity.vip.exp", {}, {.rewards = true},
                [self = shared(this)](const pb::VIPPerdayRewardResp& resp) {
                    // A reply without VIP data leaves the role as it was, and the refresh then
                    // shows that.
                    if (resp.has_vip_info()) parseVipInfo(resp.vip_info());
                    self->refresh();
                });
}

}  // namespace game::activity
