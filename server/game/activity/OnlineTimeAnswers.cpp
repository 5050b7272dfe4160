// The rewards for time online. Each reward's time counts from the claim of the one before.
#include <algorithm>
#include <utility>

#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRewards.h"
#include "proto/vip.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityStates.h"

namespace server {

namespace {

using game::activity_kind::ONLINE;
using State = pb::ActivityState;

// The mark must be set with the new state, or secondsOnline would count from time zero and every
// reward would be due at once.
void beginOnlineDay(Role& role, State& state, int64_t activity) {
    state.mutable_online_reward()->set_activity_id(activity);
    state.mutable_online_reward()->set_last_check_time(role.now());
}

// The saved total plus the stretch since the last mark: a total of 300 marked at 1000 gives 420 at
// 1120. A clock that has stepped back adds nothing instead of shrinking the total.
int64_t secondsOnline(const Role& role, const State::Online& online) {
    return online.total_time() + std::max<int64_t>(role.now() - online.last_check_time(), 0);
}

// Moving the mark to the login leaves out the time spent away; the total from earlier sessions
// stays.
void startCounting(Role& role, pb::LoginResp&) {
    State& state = activityState(role);
    if (state.has_online_reward()) state.mutable_online_reward()->set_last_check_time(role.now());
}

void stopCounting(Role& role) {
    if (!std::as_const(role).data().activity().has_online_reward()) return;
    State::Online& online = *role.data().mutable_activity()->mutable_online_reward();
    // The total must be saved before the mark moves, or this session's seconds would be lost.
    online.set_total_time(secondsOnline(role, online));
    online.set_last_check_time(role.now());
}

pb::ActvyOnlineRewardResp claimOnlineReward(Role& role, const pb::ActvyOnlineRewardReq& req) {
    requireRunning(role, ONLINE);
    State::Online& online = *activityState(role).mutable_online_reward();
    const auto& chain = role.tables().all<game::Activity_LoginRow>();
    // The number of claims is also the position of the next reward, so rewards can be taken only
    // in the chain's order.
    const auto taken = size_t(online.got_indexs_size());
    require(taken < chain.size() && chain[taken].INDEX == req.index(), "No such gift is waiting.");
    require(secondsOnline(role, online) >= chain[taken].TIME, "Stay a little longer.");
    online.add_got_indexs(req.index());
    // Both the total and the mark start over, so surplus time is not carried on: after 500 seconds
    // for a reward of 300, the next one still starts from zero.
    online.set_total_time(0);
    online.set_last_check_time(role.now());

    pb::ActvyOnlineRewardResp resp;
    *resp.mutable_online_reward() = online;
    Trade(role, resp).give(chain[taken].REWARD);
    return resp;
}

// Gives at most the one reward that is next in the chain, or an empty list if the chain is
// finished or its time isn't reached.
std::vector<game::ItemCount> takeWaited(Role& role, State& state, int64_t) {
    const State::Online& online = state.online_reward();
    const auto& chain = role.tables().all<game::Activity_LoginRow>();
    const auto taken = size_t(online.got_indexs_size());
    // For a player who is away, stopCounting has already put the last session into the total;
    // counting from the mark would add time offline.
    const int64_t waited = role.online() ? secondsOnline(role, online) : online.total_time();
    return taken < chain.size() && waited >= chain[taken].TIME ? chain[taken].REWARD
                                                               : std::vector<game::ItemCount>();
}

const ActivityKinds onlineTime{{.kind = ONLINE,
                                .clear = &State::clear_online_reward,
                                .takeUnclaimed = takeWaited,
                                .begin = beginOnlineDay,
                                .renewal = ActivityRules::DAILY}};

const Answers onlineTimeAnswers{{"activity.get.online.reward", claimOnlineReward}};

// The two hooks belong together: login sets the mark that logout counts from.
const Hooks onlineTimeHooks{OnLogin{startCounting}, OnLogout{stopCounting}};

}  // namespace

}  // namespace server
