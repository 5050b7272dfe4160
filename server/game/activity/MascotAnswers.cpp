// The fights against the mascot, which pay by the damage dealt.
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRewards.h"
#include "app/config/activity/ActivityRules.h"
#include "proto/fights.pb.h"
#include "server/game/Answers.h"
#include "server/game/activity/ActivityStates.h"
#include "server/game/battle/Fights.h"

namespace server {

namespace {

using game::Activity_BeatPumoRow;
using game::activity_kind::MASCOT;

void allowChallenges(Role& role, pb::ActivityState& state, int64_t activity) {
    pb::ActivityState::Mascot& today = *state.mutable_tibbo_musou();
    today.set_activity_id(activity);
    today.set_max_challenge_times(role.tables().constants().BeatPumo_Times);
}

const ActivityKinds mascotKind{{.kind = MASCOT,
                                .clear = &pb::ActivityState::clear_tibbo_musou,
                                .begin = allowChallenges,
                                .renewal = ActivityRules::DAILY}};

const Activity_BeatPumoRow& tierOf(const Role& role, int64_t activity, int64_t damage) {
    const auto tiers =
        role.tables().all<Activity_BeatPumoRow>().having<&Activity_BeatPumoRow::Activity_ID>(
            activity);
    for (const Activity_BeatPumoRow* tier : tiers)
        if (damage <= tier->Damage_Region) return *tier;
    return *tiers.back();
}

pb::TibboMusouFightResp settle(Role& role, const pb::TibboMusouFightReq& req) {
    const int64_t activity = requireRunning(role, MASCOT);
    pb::ActivityState::Mascot& today = *activityState(role).mutable_tibbo_musou();
    require(today.challenge_times() < today.max_challenge_times(), "No fights are left today.");
    endPreparedFight(role, game::MASCOT_STAGE);
    today.set_challenge_times(today.challenge_times() + 1);

    pb::TibboMusouFightResp resp;
    Trade(role, resp).give(tierOf(role, activity, dealtIn(req.rcd())).Main_Reward);
    return resp;
}

const Answers mascotAnswers{{"activity.pumo.fight", settle}};

}  // namespace

}  // namespace server
