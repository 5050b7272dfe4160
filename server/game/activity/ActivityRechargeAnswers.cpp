// The rewards for recharging: so much today, so much in all, and so much at once.
#include <algorithm>

#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRewards.h"
#include "app/config/activity/ActivityRules.h"
#include "app/config/store/Recharge.h"
#include "proto/activity_claims.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/activity/ActivityStates.h"

namespace server {

namespace {

using namespace game::activity_kind;
using game::Con_ChongRow;
using game::Once_ChongRow;
using State = pb::ActivityState;
using Single = State::SinglePayments::Reward;

// A claimed tier is known by its LIMIT alone: an entry with that `condition` in `reward_list`
// means taken, whatever its `status` says.
bool isTaken(const State::Payments& sum, int64_t limit) {
    return std::ranges::count(sum.reward_list(), limit, &State::Payments::Reward::condition) > 0;
}

// Serves both the day's sum and the whole sum; `part` is the accessor that picks one. Each reached
// and untaken tier gives its reward. With a total of 300, tiers at 100, 200 and 500, and 100
// already taken, only the reward for 200 is returned. Nothing is marked as taken here, since `end`
// clears the part right afterwards.
template <auto part>
std::vector<game::ItemCount> takeSums(Role& role, State& state, int64_t activity) {
    std::vector<game::ItemCount> rewards;
    const State::Payments& sum = *(state.*part)();
    for (const Con_ChongRow& tier : role.tables().all<Con_ChongRow>())
        if (tier.ACTIVITY_ID == activity && tier.LIMIT <= sum.total_money() &&
            !isTaken(sum, tier.LIMIT))
            std::ranges::copy(tier.REWARD, std::back_inserter(rewards));
    return rewards;
}

// The price must match MONEY exactly; a dearer recharge doesn't count for a cheaper tier. Gives
// null when the activity has no tier at that price.
const Once_ChongRow* tierOfPrice(const Role& role, int64_t activity, int64_t price) {
    return role.tables().all<Once_ChongRow>().first([&](const Once_ChongRow& row) {
        return row.ACTIVITY_ID == activity && row.MONEY == price;
    });
}

// `reward_num` holds how many rewards of a price still wait, so the tier's reward is added that
// many times. A price that has no tier in this activity is passed over.
std::vector<game::ItemCount> takeSingles(Role& role, State& state, int64_t activity) {
    std::vector<game::ItemCount> rewards;
    for (const Single& paid : state.meiri_danbi().reward_list())
        if (const Once_ChongRow* tier = tierOfPrice(role, activity, paid.condition()))
            for (int64_t i = 0; i < paid.reward_num(); ++i)
                std::ranges::copy(tier->REWARD, std::back_inserter(rewards));
    return rewards;
}

// DAILY_PAY and ONE_PAY begin anew each day, while ALL_PAY keeps the default EACH_RUN and adds up
// over the whole run. For ONE_PAY the bare `mutable_meiri_danbi` call is enough to make the part
// exist, with an empty list.
const ActivityKinds rechargeKinds{
    {.kind = DAILY_PAY,
     .clear = &State::clear_meiri_leiji,
     .takeUnclaimed = takeSums<&State::mutable_meiri_leiji>,
     .begin = withActivityId<&State::mutable_meiri_leiji>,
     .renewal = ActivityRules::DAILY},
    {.kind = ALL_PAY,
     .clear = &State::clear_jieduan_leiji,
     .takeUnclaimed = takeSums<&State::mutable_jieduan_leiji>,
     .begin = withActivityId<&State::mutable_jieduan_leiji>},
    {.kind = ONE_PAY,
     .clear = &State::clear_meiri_danbi,
     .takeUnclaimed = takeSingles,
     .begin = [](Role&, State& state, int64_t) { state.mutable_meiri_danbi(); },
     .renewal = ActivityRules::DAILY},
};

// Finds the record of a price or adds one with both counters at zero. The reference points into
// the role's state, so changes made through it are kept.
Single& paymentsOfPrice(State& state, int64_t price) {
    auto& all = *state.mutable_meiri_danbi()->mutable_reward_list();
    const auto found = std::ranges::find(all, price, &Single::condition);
    if (found != all.end()) return *found;
    Single& first = *all.Add();
    first.set_condition(price);
    return first;
}

/// Sums are in diamonds; a single recharge goes by its price.
void countRecharge(Role& role, const Deed& deed) {
    if (deed.kind != Deed::RECHARGE) return;
    // Fetched before anything is counted, so that a recharge after midnight goes into the new
    // day's part and not into yesterday's.
    State& state = activityState(role);
    State changed;
    // Raises the sum in the role's state and returns a copy of it, which goes into `changed` for
    // the client.
    const auto add = [&](State::Payments& sum) {
        sum.set_total_money(sum.total_money() + deed.count);
        return sum;
    };
    // A part exists only while its kind runs, so a sum without a running activity is neither
    // counted nor sent.
    if (state.has_meiri_leiji()) *changed.mutable_meiri_leiji() = add(*state.mutable_meiri_leiji());
    if (state.has_jieduan_leiji())
        *changed.mutable_jieduan_leiji() = add(*state.mutable_jieduan_leiji());

    const auto price = int64_t(role.tables().get<game::RechargeRow>(deed.target).Amount);
    if (const auto* tier = tierOfPrice(role, runningActivity(role.world, ONE_PAY), price)) {
        Single& paid = paymentsOfPrice(state, price);
        paid.set_num(paid.num() + 1);
        // `num` counts every payment at this price, and CHANCE caps how many of them earn a
        // reward. With a CHANCE of 2, the third payment makes `num` 3 and leaves `reward_num`
        // alone. The cap can't be tested on `reward_num`, because claims lower it again.
        if (paid.num() <= tier->CHANCE) paid.set_reward_num(paid.reward_num() + 1);
        *changed.mutable_meiri_danbi() = state.meiri_danbi();
    }
    tellActivityState(role, std::move(changed));
}

// `limit` comes from the client and must equal the LIMIT of a tier in the running activity.
// `activityState` renews the day's part before the sum is read, so yesterday's total can't earn a
// reward today.
pb::ActivityChongzhiRewardResp claimSum(Role& role, int kind, int64_t limit) {
    constexpr int TAKEN = 1;
    const int64_t activity = requireRunning(role, kind);
    State& state = activityState(role);
    auto& sum = kind == DAILY_PAY ? *state.mutable_meiri_leiji() : *state.mutable_jieduan_leiji();
    const auto* tier = role.tables().all<Con_ChongRow>().first(
        [&](const Con_ChongRow& row) { return row.ACTIVITY_ID == activity && row.LIMIT == limit; });
    require(tier && limit <= sum.total_money(), "This reward isn't earned yet.");
    require(!isTaken(sum, limit), "You have taken this reward already.");
    State::Payments::Reward& taken = *sum.add_reward_list();
    taken.set_condition(limit);
    taken.set_status(TAKEN);

    // Copied after the tier was recorded, so the client sees it as taken.
    pb::ActivityChongzhiRewardResp resp;
    *resp.mutable_data() = sum;
    Trade(role, resp).give(tier->REWARD);
    return resp;
}

// Each call hands out one waiting reward; three rewarded payments of one price take three claims.
// The check on `tier` also guards the use of `tier->REWARD` below.
pb::ActivityChongzhiRewardResp claimSingle(Role& role, int64_t price) {
    const Once_ChongRow* tier = tierOfPrice(role, requireRunning(role, ONE_PAY), price);
    State& state = activityState(role);
    Single& paid = paymentsOfPrice(state, price);
    require(tier && paid.reward_num() > 0, "No such reward is waiting.");
    paid.set_reward_num(paid.reward_num() - 1);

    pb::ActivityChongzhiRewardResp resp;
    *resp.mutable_danbidata() = state.meiri_danbi();
    Trade(role, resp).give(tier->REWARD);
    return resp;
}

// The meaning of `condition` depends on `id`: for the two sums it is a tier's LIMIT, for a single
// recharge it is the price.
pb::ActivityChongzhiRewardResp claim(Role& role, const pb::ActivityChongzhiRewardReq& req) {
    const auto which = game::PayReward(req.id());
    if (which == game::PayReward::DAILY_SUM) return claimSum(role, DAILY_PAY, req.condition());
    if (which == game::PayReward::WHOLE_SUM) return claimSum(role, ALL_PAY, req.condition());
    require(which == game::PayReward::SINGLE, "There is no such reward.");
    return claimSingle(role, req.condition());
}

const Answers rechargeRewardAnswers{{"activity.get.payreward", claim}};

const Hooks rechargeRewardHooks{OnDeed{countRecharge}};

}  // namespace

}  // namespace server
