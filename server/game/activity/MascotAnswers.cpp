// The fights against the mascot, which pay by the damage dealt.
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRewards.h"
#include "app/config/activity/ActivityRules.h"
#include "proto/fights.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/activity/ActivityStates.h"
#include "server/game/battle/Fights.h"

namespace server {

namespace {

using game::Activity_BeatPumoRow;
using game::activity_kind::MASCOT;

// Runs on a part that was just cleared, once for each new day of the event, so the fights used
// start at 0 and the limit is read from the table again.
void allowChallenges(Role& role, pb::ActivityState& state, int64_t activity) {
    pb::ActivityState::Mascot& today = *state.mutable_tibbo_musou();
    today.set_activity_id(activity);
    today.set_max_challenge_times(role.tables().constants().BeatPumo_Times);
}

const ActivityKinds mascotKind{{.kind = MASCOT,
                                .clear = &pb::ActivityState::clear_tibbo_musou,
                                .begin = allowChallenges,
                                .renewal = ActivityRules::DAILY}};

// Takes the first tier whose Damage_Region isn't below the damage, so the rows must be in rising
// order. With regions 100 and 500, damage of 100 gets the first tier, 101 the second, and 900 the
// last as well. The activity needs at least one row, or `back` has nothing to return.
const Activity_BeatPumoRow& tierOf(const Role& role, int64_t activity, int64_t damage) {
    const auto tiers =
        role.tables().all<Activity_BeatPumoRow>().having<&Activity_BeatPumoRow::Activity_ID>(
            activity);
    for (const Activity_BeatPumoRow* tier : tiers)
        if (damage <= tier->Damage_Region) return *tier;
    return *tiers.back();
}

// Only checks the allowance; the fight is counted in `settle`.
void beforeFight(Role& role, int64_t stage) {
    if (stage != game::MASCOT_STAGE) return;
    requireRunning(role, MASCOT);
    const pb::ActivityState::Mascot& today = activityState(role).tibbo_musou();
    require(today.challenge_times() < today.max_challenge_times(), "No fights are left today.");
}

/// Of the event that ran then, though it may have ended during the fight.
int64_t activityAt(Role& role, int64_t time) {
    // Holds while `then` is in scope. `activityState` isn't called here, so no part is renewed by
    // the past time.
    const Clock::Stop then(role.world.clock, double(time));
    return requireRunning(role, MASCOT);
}

pb::TibboMusouFightResp settle(Role& role, const pb::TibboMusouFightReq& req) {
    const EndedFight fight = endPreparedFight(role, game::MASCOT_STAGE);
    // A fight that isn't of today still pays its reward but uses up none of today's fights.
    if (fight.ofToday) {
        pb::ActivityState::Mascot& today = *activityState(role).mutable_tibbo_musou();
        today.set_challenge_times(today.challenge_times() + 1);
    }
    pb::TibboMusouFightResp resp;
    Trade(role, resp)
        .give(tierOf(role, activityAt(role, fight.begun), dealtIn(req.rcd())).Main_Reward);
    return resp;
}

const Answers mascotAnswers{{"activity.pumo.fight", settle}};
const Hooks mascotHooks{BeforeFight{beforeFight}};

}  // namespace

}  // namespace server
