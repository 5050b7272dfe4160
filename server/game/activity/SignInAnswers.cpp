// The monthly sign-in, and the first seven days of a new player.
#include <algorithm>

#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/model/activity/ActivityStates.h"
#include "app/model/goods/GoodsParsing.h"
#include "proto/activity_claims.pb.h"
#include "proto/server_activity.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/activity/ActivityStates.h"

namespace server {

namespace {

using namespace game::activity_kind;
using State = pb::ActivityState;

void beginMonth(Role&, State& state, int64_t activity) {
    State::CheckIn& month = *state.mutable_qian_dao();
    month.set_activity_id(activity);
    // The index names the next day to sign, not the last one signed; signToday relies on this lead
    // of one.
    month.set_day_idx(1);
    month.set_status(game::NOT_SIGNED);
}

// Reopens the sign-in once the last signing lies on an earlier day. The index is left alone, so a
// missed day delays the later rewards and skips none.
void openToday(Role& role, State& state) {
    if (std::as_const(role).state<saved::MonthlySignIn>().last_day() < role.world.clock.dayId())
        state.mutable_qian_dao()->set_status(game::NOT_SIGNED);
}

// Login days beyond the last reward day add nothing, so the count can serve as the upper bound in
// claimDay.
void countFirstDays(Role& role, State& state) {
    state.mutable_new_qian_dao()->set_day_count(
        std::min<int64_t>(role.data().ext_info().login_days(), game::SIGN_IN_DAYS));
}

const ActivityKinds signInKinds{
    {.kind = CHECK_IN,
     .clear = &State::clear_qian_dao,
     .begin = beginMonth,
     .renewal = ActivityRules::MONTHLY,
     .update = openToday},
    {.kind = SEVEN_DAYS,
     .clear = &State::clear_new_qian_dao,
     .begin = [](Role&, State& state,
                 int64_t id) { state.mutable_new_qian_dao()->set_activity_id(id); },
     .update = countFirstDays},
};

/// A day with a VIP mark is given a second time to those who have the level.
pb::QianDaoRewardResp signToday(Role& role) {
    const auto days = game::getCheckInData(
        activityConf(role.world, requireRunning(role, CHECK_IN)).qian_dao_conf());
    State::CheckIn& month = *activityState(role).mutable_qian_dao();
    const bool first = month.status() == game::NOT_SIGNED;
    // Only the first signing of a day moves on; the second one for VIPs must stay on the same day.
    // From a fresh month the index goes from 1 to 2, signedDays is 1 and the reward is days[0].
    if (first) month.set_day_idx(month.day_idx() + 1);
    const int64_t signedDays = month.day_idx() - 1;
    require(month.status() != game::SIGNED_FULLY && signedDays <= std::ssize(days),
            "You have signed in today.");
    const game::CheckInDay& day = days[size_t(signedDays - 1)];
    // The level matters just for the second helping; the first is open to everybody.
    require(first || role.data().vip_info().vip_level() >= day.vip, "Your VIP level is too low.");
    // A day without a VIP mark is finished at once. One with a mark stops at SIGNED_ONCE and is
    // finished by the second claim.
    month.set_status(first && day.vip ? game::SIGNED_ONCE : game::SIGNED_FULLY);
    role.state<saved::MonthlySignIn>().set_last_day(role.world.clock.dayId());

    pb::QianDaoRewardResp resp;
    *resp.mutable_qian_dao() = month;
    Trade(role, resp).give(day.id, day.num);
    return resp;
}

pb::QianDaoRewardResp claimDay(Role& role, int64_t day) {
    const pb::ActivityConf conf = activityConf(role.world, requireRunning(role, SEVEN_DAYS));
    // This refers into conf, so conf has to live until the reward has been parsed.
    const auto& days = conf.new_qian_dao_conf().nqdc_desc();
    State::NewCheckIn& week = *activityState(role).mutable_new_qian_dao();
    // Days count from 1, so day 3 reads days[2]. The range is checked while the number is still 64
    // bits wide, before it is narrowed to an index.
    require(day >= 1 && day <= week.day_count() && day <= days.size(), "That day hasn't come yet.");
    // Days may be claimed in any order, so the claimed ones are kept as a list and searched.
    require(!std::ranges::count(week.got_reward_days(), day),
            "You have taken this reward already.");
    week.add_got_reward_days(day);

    pb::QianDaoRewardResp resp;
    *resp.mutable_new_qian_dao() = week;
    Trade(role, resp).give(game::parseRewards(days[int(day) - 1].reward()));
    return resp;
}

pb::QianDaoRewardResp signIn(Role& role, const pb::QianDaoRewardReq& req) {
    // The cast accepts any number from the client; the check below turns away those that name
    // neither sign-in.
    const auto which = game::SignIn(req.type());
    if (which == game::SignIn::MONTHLY) return signToday(role);
    require(which == game::SignIn::SEVEN_DAYS, "There is no such sign-in.");
    return claimDay(role, req.param());
}

pb::GetNewQianDaoResp sevenDays(Role& role) {
    requireRunning(role, SEVEN_DAYS);
    pb::GetNewQianDaoResp resp;
    *resp.mutable_data() = activityState(role).new_qian_dao();
    return resp;
}

const Answers signInAnswers{
    {"activity.checkin.reward", signIn},
    {"activity.get.newcheckin", sevenDays},
};

// A login counts its day only after its hooks have run.
const Hooks signInHooks{OnDeed{[](Role& role, const Deed& deed) {
    // The result is dropped because the call is made for its effect: it brings the count of first
    // days up to date once the new login day has been counted.
    if (deed.kind == Deed::LOGIN_DAY) activityState(role);
}}};

}  // namespace

}  // namespace server
