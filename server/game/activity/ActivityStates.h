#pragma once

#include <functional>
#include <initializer_list>
#include <vector>

#include "proto/activity.pb.h"
#include "server/game/Role.h"

/// How far a role is in the activities that run.
namespace server {

/// What the server does with one kind's part of `pb::ActivityState`.
struct ActivityRules {
    enum Renewal { EACH_RUN, DAILY, MONTHLY };

    int kind = 0;
    /// Removes the part: the activity is over, or begins anew.
    std::function<void(pb::ActivityState&)> clear = {};
    /// Takes what was earned in this run, month or day and not claimed; it is mailed before the
    /// part is removed.
    std::function<std::vector<game::ItemCount>(Role&, pb::ActivityState&, int64_t activity)>
        takeUnclaimed = {};
    /// Makes the part for a role that meets this run, day or month for the first time.
    std::function<void(Role&, pb::ActivityState&, int64_t activity)> begin = {};
    Renewal renewal = EACH_RUN;
    /// Before each use while the activity runs: for what follows the clock or the role's growth.
    std::function<void(Role&, pb::ActivityState&)> update = {};
};

/// The `begin` of a part that starts with nothing but its activity's id.
template <auto part>
void withActivityId(Role&, pb::ActivityState& state, int64_t activity) {
    (state.*part)()->set_activity_id(activity);
}

/// Announces kinds of activity, beside their `Answers`:
///
///     const ActivityKinds mascot{{.kind = activity_kind::MASCOT,
///                                 .clear = &pb::ActivityState::clear_tibbo_musou,
///                                 .begin = allowChallenges,
///                                 .renewal = ActivityRules::DAILY}};
class ActivityKinds {
public:
    ActivityKinds(std::initializer_list<ActivityRules> kinds);
};

/// The role's state with a part for every announced kind that runs, and for no other of them.
pb::ActivityState& activityState(Role& role);

/// The id of the running activity of a kind; refuses when there is none.
int64_t requireRunning(Role& role, int kind);

/// Pushes "activity.notify": the parts that `changed` holds replace the client's.
void tellActivityState(const Role& role, pb::ActivityState changed);

}  // namespace server
