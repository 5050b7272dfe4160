/*
 * Counts down to the next gift for time online and claims it. On entering, it clears the old offer
 * and asks the server for the activity's details, and showReward() then picks the next reward and
 * keeps it as the offer. A call in each frame compares the time left with what the label shows.
 * After a claim, showReward() runs again with the new state, until no reward follows and the
 * pop-up closes.
 */
#include "app/module/activity/promotions/ActivityTimeOnline.h"

#include <algorithm>
#include <utility>

#include "app/Registry.h"
#include "app/config/activity/ActivityRules.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/activity/ActivityStates.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/text/Label.h"
#include "proto/vip.pb.h"

namespace game::activity {

using namespace engine;

namespace {

void showIcons(Node& holder, std::vector<ItemCount> rewards) {
    constexpr size_t PLACES = 4;
    // The minimum keeps resize() from padding a short list: 6 rewards are cut to 4, while 2 stay
    // 2.
    rewards.resize(std::min(rewards.size(), PLACES));
    common::rewardsIn(holder, iconsOf(rewards), {.gap = 20});
}

}  // namespace

void ActivityTimeOnline::viewDidLoad() {
    view().click("getButton", [this] { claim(); });
    view().perFrame([this] { updateTime(); });
}

void ActivityTimeOnline::onEnter() {
    // Without this, a pop-up that is entered again would show its old offer until the server has
    // answered.
    offer_.reset();
    showIcons(view().get("rewards"), {});
    updateTime();
    const pb::ActivityState& state = ixo.user->activity.state();
    if (!state.has_online_reward()) return close();
    ixo.evt->regist(this, REFRESH_ACTIVITY, [this] { showReward(); });
    fetchActivityInfo(activityKind(state.online_reward().activity_id()),
                      weakly(this, [this] { showReward(); }));
}

void ActivityTimeOnline::showReward() {
    const ActivityListData& activities = ixo.user->activity;
    const auto next = nextOnlineReward(activities);
    const int64_t id = activities.state().online_reward().activity_id();
    // No next reward closes the pop-up if the activity is still listed or has no id. With an id
    // whose activity isn't listed, the pop-up stays open without icons or an offer.
    if (!next && (!id || activities.hasActivity(activityKind(id)))) return close();
    offer_.reset();
    if (next) offer_ = {next->reward->index(), next->reward->time()};
    showIcons(view().get("rewards"),
              next ? parseRewards(next->reward->arcreward()) : std::vector<ItemCount>());
    updateTime();
}

int64_t ActivityTimeOnline::secondsLeft() const {
    // Without an offer the result is 0, which still counts as waiting, since a reward can be
    // claimed only below 0.
    return offer_ ? timeUntilOnlineFor(offer_->time, ixo.user->activity.state()) : 0;
}

void ActivityTimeOnline::updateTime() {
    // Everything below 0 becomes -1, so the label isn't set again each second once the reward is
    // ready. The first call always gets through, as an empty optional equals no number.
    const int64_t remaining = std::max<int64_t>(secondsLeft(), -1);
    if (std::exchange(shownSeconds_, remaining) == remaining) return;
    view()
        .get<Label>("timeText")
        .setText(ixo.text("promotion.next_gift_in", toCountTime(double(remaining))));
    view().get("getButton").setVisible(remaining < 0);
    view().get("patience").setVisible(remaining >= 0);
}

void ActivityTimeOnline::claim() {
    // This also covers a missing offer, for which secondsLeft() gives 0. Below this line offer_ is
    // therefore set.
    if (secondsLeft() >= 0) return;
    pb::ActvyOnlineRewardReq req;
    req.set_index(offer_->index);
    sendRequest("activity.get.online.reward", req, {.rewards = true},
                [self = shared(this)](const pb::ActvyOnlineRewardResp& resp) {
                    if (resp.has_online_reward())
                        *editActivity().mutable_online_reward() = resp.online_reward();
                    // The answer must be stored by now, because showReward() chooses the next
                    // reward from the activity state.
                    self->showReward();
                    ixo.evt->post(UPDATE_ONLINE_REWARD);
                });
}

}  // namespace game::activity
