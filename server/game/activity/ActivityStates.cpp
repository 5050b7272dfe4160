/*
 * Keeps each role's activity parts in step with the clock and the runs of the activities.
 * `ActivityKinds` objects put their rules into one shared table, and `activityState` goes through
 * that table before it hands out the state. For each kind, `keepUp` compares the run and time the
 * role last met with the current ones, then ends the old part, begins a new one, or leaves it.
 * Unclaimed rewards are collected before a part is cleared and mailed after.
 */
#include "server/game/activity/ActivityStates.h"

#include <algorithm>
#include <map>

#include "app/config/activity/ActivityConf.h"
#include "app/config/activity/ActivityRules.h"
#include "app/config/text/String.h"
#include "proto/server_activity.pb.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

// A static inside the function is built at the first call, so constants in other source files can
// announce their kinds in whatever order they are initialized.
std::map<int, ActivityRules>& announced() {
    static std::map<int, ActivityRules> kinds;
    return kinds;
}

/// When the state that a role should have now was begun.
int64_t renewedAt(const Clock& clock, const ActivityRun& run, ActivityRules::Renewal renewal) {
    if (renewal == ActivityRules::EACH_RUN) return run.start;
    // On the 15th `daysAgo` is 14, which leads back to the 1st. If the run started on the 10th,
    // `max` picks that start instead.
    const int daysAgo = renewal == ActivityRules::MONTHLY ? clock.calendar().day - 1 : 0;
    return std::max(run.start, clock.today() - daysAgo * DAY);
}

// An `activity` of 0 means the role had no earlier run of this kind, so there is nothing to
// collect.
void end(Role& role, pb::ActivityState& state, const ActivityRules& rules, int64_t activity) {
    std::vector<game::ItemCount> unclaimed;
    if (activity && rules.takeUnclaimed) unclaimed = rules.takeUnclaimed(role, state, activity);
    rules.clear(state);
    const auto* tab = role.tables().find<game::ActivityConfRow>(rules.kind);
    const auto* name = tab ? role.tables().find<game::StringRow>(tab->title) : nullptr;
    mailUnclaimed(role,
                  {.title = "You left something",
                   .content = "You had earned these when the event or its day was over, and gone "
                              "home without them. Here they are.",
                   .sender = name ? name->CONTENT : "",
                   .reward = std::move(unclaimed)});
}

void keepUp(Role& role, pb::ActivityState& state, const ActivityRules& rules) {
    auto& met = *role.state<saved::ActivityRuns>().mutable_runs();
    const auto found = std::ranges::find(met, rules.kind, [](const saved::ActivityRuns::Run& each) {
        return game::activityKind(each.id());
    });
    const std::optional<ActivityRun> run = currentRun(role.world, rules.kind);
    if (!run) {
        if (found == met.end()) return;
        // The id is copied first because `erase` destroys the record that `found` points to.
        const int64_t ended = found->id();
        met.erase(found);
        return end(role, state, rules, ended);
    }
    const int64_t since = renewedAt(role.world.clock, *run, rules.renewal);
    // A new record has id 0 and since 0, so the test below takes it for outdated and begins the
    // part.
    saved::ActivityRuns::Run& known = found == met.end() ? *met.Add() : *found;
    // A clock that was set back gives nothing a second time.
    if (known.since() < since || (known.since() != since && known.id() != run->id)) {
        const int64_t ended = known.id();
        known.set_id(run->id);
        known.set_since(since);
        end(role, state, rules, ended);
        rules.begin(role, state, run->id);
    }
    if (rules.update) rules.update(role, state);
}

}  // namespace

ActivityKinds::ActivityKinds(std::initializer_list<ActivityRules> kinds) {
    for (const ActivityRules& rules : kinds) announced()[rules.kind] = rules;
}

pb::ActivityState& activityState(Role& role) {
    pb::ActivityState& state = *role.data().mutable_activity();
    // Goes through all announced kinds, so a request about one activity may also end another and
    // send its mail.
    for (const auto& [kind, rules] : announced()) keepUp(role, state, rules);
    return state;
}

int64_t requireRunning(Role& role, int kind) {
    const int64_t activity = runningActivity(role.world, kind);
    require(activity, "This event is over.");
    return activity;
}

void tellActivityState(const Role& role, pb::ActivityState changed) {
    pb::ActivityNotify notify;
    notify.set_result("OK");
    *notify.mutable_activity() = std::move(changed);
    role.tell("activity.notify", notify);
}

}  // namespace server
