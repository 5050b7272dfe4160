// The gift for the first recharge.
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

using game::activity_kind::FIRST_PAY;
using State = pb::ActivityState;

// The status only moves forward from here: never paid, waiting, taken. `earnFirstGift` makes the
// first step and `claimFirstGift` the second.
void offerFirstGift(Role&, State& state, int64_t activity) {
    state.mutable_first_recharge()->set_activity_id(activity);
    state.mutable_first_recharge()->set_status(game::NEVER_PAID);
}

void earnFirstGift(Role& role, const Deed& deed) {
    if (deed.kind != Deed::RECHARGE) return;
    State& state = activityState(role);
    // The part is missing when no such activity runs. Any status but NEVER_PAID means an earlier
    // recharge in this run has already earned the gift.
    if (!state.has_first_recharge() || state.first_recharge().status() != game::NEVER_PAID) return;
    state.mutable_first_recharge()->set_status(game::FIRST_GIFT_WAITS);
    State changed;
    *changed.mutable_first_recharge() = state.first_recharge();
    tellActivityState(role, std::move(changed));
}

pb::FirstRechargeRewrdResp claimFirstGift(Role& role) {
    const int64_t activity = requireRunning(role, FIRST_PAY);
    State::FirstRecharge& first = *activityState(role).mutable_first_recharge();
    require(first.status() == game::FIRST_GIFT_WAITS, "No such gift is waiting.");
    // Set before the response copies the part, so the client sees the gift as taken; a second
    // claim then fails the check above.
    first.set_status(game::FIRST_GIFT_TAKEN);

    pb::FirstRechargeRewrdResp resp;
    *resp.mutable_data() = first;
    Trade(role, resp).give(role.tables().get<game::Activity_FPRow>(activity).Reward);
    return resp;
}

// With the default EACH_RUN, a role can earn the gift once in each run. No `takeUnclaimed` is
// given, so a gift still waiting at the end goes with its part.
const ActivityKinds firstRecharge{
    {.kind = FIRST_PAY, .clear = &State::clear_first_recharge, .begin = offerFirstGift}};

const Answers firstRechargeAnswers{{"activity.first.reward", claimFirstGift}};

const Hooks firstRechargeHooks{OnDeed{earnFirstGift}};

}  // namespace

}  // namespace server
