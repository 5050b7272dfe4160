// The gift for the first recharge, and the rewards for time online.
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRewards.h"
#include "app/model/activity/ActivityStates.h"
#include "proto/vip.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityStates.h"

namespace server {

namespace {

using namespace game::activity_kind;
using State = pb::ActivityState;

// ---- The first recharge

void offerFirstGift(Role&, State& state, int64_t activity) {
    state.mutable_first_recharge()->set_activity_id(activity);
    // The status moves one way, from NEVER_PAID through FIRST_GIFT_WAITS to FIRST_GIFT_TAKEN, and
    // a new offer sets it back to the start.
    state.mutable_first_recharge()->set_status(game::NEVER_PAID);
}

void earnFirstGift(Role& role, const Deed& deed) {
    if (deed.kind != Deed::RECHARGE) return;
    State& state = activityState(role);
    // Only the first recharge of an offer counts. A later one finds the gift waiting or taken and
    // must not open it again; without an offer there is nothing to earn.
    if (!state.has_first_recharge() || state.first_recharge().status() != game::NEVER_PAID) return;
    state.mutable_first_recharge()->set_status(game::FIRST_GIFT_WAITS);
    // The message carries just the part that changed, not the whole activity state.
    State changed;
    *changed.mutable_first_recharge() = state.first_recharge();
    tellActivityState(role, std::move(changed));
}

pb::FirstRechargeRewrdResp claimFirstGift(Role& role) {
    // The id of the running activity is also the key of the gift's row further down.
    const int64_t activity = requireRunning(role, FIRST_PAY);
    State::FirstRecharge& first = *activityState(role).mutable_first_recharge();
    require(first.status() == game::FIRST_GIFT_WAITS, "No such gift is waiting.");
    // The status is changed before the reply copies it, so the client sees the gift as taken and a
    // second claim is refused by the check above.
    first.set_status(game::FIRST_GIFT_TAKEN);

    pb::FirstRechargeRewrdResp resp;
    *resp.mutable_data() = first;
    Trade(role, resp).give(role.tables().get<game::Activity_FPRow>(activity).Reward);
    return resp;
}

// ---- Time online. Each reward's time counts from the claim of the one before.

void beginOnlineDay(Role& role, State& state, int64_t activity) {
    // The id and the mark are written together, so the first reward's time runs from the moment
    // the day begins, even for a player who is already online.
    state.mutable_online_reward()->set_activity_id(activity);
    state.mutable_online_reward()->set_last_check_time(role.now());
}

// With 40 seconds saved and the mark 25 seconds old, the result is 65. It changes nothing itself;
// callers that move the mark must save this sum or drop it knowingly.
int64_t secondsOnline(const Role& role, const State::Online& online) {
    return online.total_time() + std::max<int64_t>(role.now() - online.last_check_time(), 0);
}

// The saved total is kept across logins, so several short sessions add up to one reward.
void startCounting(Role& role, pb::LoginResp&) {
    State& state = activityState(role);
    if (state.has_online_reward()) state.mutable_online_reward()->set_last_check_time(role.now());
}

void stopCounting(Role& role) {
    // This check reads through const access and leaves early, so a role without the activity gets
    // no empty online part from the mutable calls below.
    if (!std::as_const(role).data().activity().has_online_reward()) return;
    State::Online& online = *role.data().mutable_activity()->mutable_online_reward();
    online.set_total_time(secondsOnline(role, online));
    online.set_last_check_time(role.now());
}

pb::ActvyOnlineRewardResp claimOnlineReward(Role& role, const pb::ActvyOnlineRewardReq& req) {
    requireRunning(role, ONLINE);
    State::Online& online = *activityState(role).mutable_online_reward();
    const auto& chain = role.tables().all<game::Activity_LoginRow>();
    // This is read before the claim is added and so still points at the claimed reward when it is
    // given below. With two claims made, chain[2] is next.
    const auto taken = size_t(online.got_indexs_size());
    require(taken < chain.size() && chain[taken].INDEX == req.index(), "No such gift is waiting.");
    // The time is checked against the sum up to now, not just the saved total, which lags behind
    // during a session.
    require(secondsOnline(role, online) >= chain[taken].TIME, "Stay a little longer.");
    online.add_got_indexs(req.index());
    online.set_total_time(0);
    online.set_last_check_time(role.now());

    pb::ActvyOnlineRewardResp resp;
    *resp.mutable_online_reward() = online;
    Trade(role, resp).give(chain[taken].REWARD);
    return resp;
}

// The online part is renewed daily, which starts the chain over; the first gift has no renewal set
// here.
const ActivityKinds promotionKinds{
    {.kind = FIRST_PAY, .clear = &State::clear_first_recharge, .begin = offerFirstGift},
    {.kind = ONLINE,
     .clear = &State::clear_online_reward,
     .begin = beginOnlineDay,
     .renewal = ActivityRules::DAILY},
};

const Answers promotionAnswers{
    {"activity.first.reward", claimFirstGift},
    {"activity.get.online.reward", claimOnlineReward},
};

// A recharge is noticed as a deed, so the purchase code needs no knowledge of the gift.
const Hooks promotionHooks{OnDeed{earnFirstGift}, OnLogin{startCounting}, OnLogout{stopCounting}};

}  // namespace

}  // namespace server
