// The activities that are lists of goals: the strips, the serial charge, tasks and carnivals.
#include <algorithm>

#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/model/activity/ActivityStates.h"
#include "app/model/goods/GoodsParsing.h"
#include "proto/activity_claims.pb.h"
#include "proto/server_activity.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/activity/ActivityStates.h"
#include "server/game/activity/GoalMeasures.h"

namespace server {

namespace {

using namespace game::activity_kind;
using State = pb::ActivityState;

// The kinds for which deeds are counted and which claimTarget accepts. goalKinds has to register
// the same ones, or their lists would not be begun.
constexpr int KINDS[] = {POWER_GOALS,   LEVEL_GOALS, LOGIN_GOALS, SPENDING_GOALS,
                         SERIAL_CHARGE, TASKS,       CARNIVAL,    FESTIVAL_CARNIVAL};

// The strips share one repeated field and are told apart only by the kind of their activity id.
// Gives the end of the field when there is none of this kind.
auto amongStrips(State& state, int kind) {
    return std::ranges::find(*state.mutable_goal_actvys(), kind, [](const pb::GoalList& goals) {
        return game::activityKind(goals.activity_id());
    });
}

/// Made when it isn't there.
pb::GoalList& goalsOf(State& state, int kind) {
    if (kind == TASKS) return *state.mutable_eden();
    if (kind == CARNIVAL) return *state.mutable_carnival();
    if (kind == FESTIVAL_CARNIVAL) return *state.mutable_festival_carnival();
    const auto found = amongStrips(state, kind);
    // A list just added has no activity id, so amongStrips can't know it by its kind until
    // beginGoals sets one.
    return found == state.mutable_goal_actvys()->end() ? *state.add_goal_actvys() : *found;
}

// The counterpart of goalsOf: empties a field that belongs to one kind, or takes this kind's strip
// out and leaves the others.
void clearGoals(State& state, int kind) {
    if (kind == TASKS) return state.clear_eden();
    if (kind == CARNIVAL) return state.clear_carnival();
    if (kind == FESTIVAL_CARNIVAL) return state.clear_festival_carnival();
    const auto found = amongStrips(state, kind);
    if (found != state.mutable_goal_actvys()->end()) state.mutable_goal_actvys()->erase(found);
}

/// Calls with each goal row or carnival task; the two have the same fields.
template <class Visit>
void eachTask(const pb::ActivityConf& conf, Visit visit) {
    for (const auto& row : conf.goal_actvys_conf().gai_desc()) visit(row);
    for (const auto& task : conf.carnival_conf().carnival_desc()) visit(task);
}

void beginGoals(Role& role, State& state, int64_t activity) {
    const int kind = game::activityKind(activity);
    pb::GoalList& goals = goalsOf(state, kind);
    goals.set_activity_id(activity);
    // The client takes a carnival that began at the stroke of midnight to be a day older.
    if (isCarnival(kind)) goals.set_got_time(std::max(role.now(), role.world.clock.today(1)));
    // Recharges from before this run must not count towards it.
    if (kind == SERIAL_CHARGE) role.state<saved::RechargeDays>().Clear();
    // Each task becomes a step under its goal type, known by its index; deeds are counted and
    // rewards claimed by this pair.
    eachTask(activityConf(role.world, activity), [&](const auto& task) {
        addStep(goals, task.tasktype(), task.index(),
                {task.para().data(), size_t(task.para_size())});
    });
}

/// Marks the steps that are reached anew, and tells the player of them.
void measure(Role& role, State& state, int kind, bool again = false) {
    const pb::MsgActivityNotifyNew news = measureGoals(role, goalsOf(state, kind), again);
    // The steps are already marked by now, so the returns from here on spare the client a message
    // but lose no progress.
    if (news.goal_act_notifys().empty()) return;
    // While both carnivals run, the client would take this one's progress for the festival's.
    if (kind == CARNIVAL && state.has_festival_carnival()) return;
    if (kind != TASKS && !isCarnival(kind)) {
        // Holds the strips and nothing else, so the push carries no other part of the state. All
        // strips go along, not just the one that changed.
        State strips;
        *strips.mutable_goal_actvys() = state.goal_actvys();
        tellActivityState(role, std::move(strips));
    }
    role.tell("activity.msg", news);
}

// Both times are moved into the server's time zone, so that days change at its midnight. At 8
// hours ahead, 20:00 UTC counts as 04:00 of the next day.
int dayOfCarnival(const Role& role, const pb::GoalList& carnival) {
    const int64_t zone = role.world.clock.timezone();
    return game::carnivalDay({carnival.got_time() + zone}, {role.now() + zone});
}

// Gathers what was reached but not claimed. It marks no step as taken, so a second call on the
// same list would give the same rewards again.
std::vector<game::ItemCount> takeReached(Role& role, State& state, int64_t activity) {
    const int kind = game::activityKind(activity);
    std::vector<game::ItemCount> rewards;
    const pb::GoalList& goals = goalsOf(state, kind);
    eachTask(activityConf(role.world, activity), [&](const auto& task) {
        // Progress may run ahead of the calendar, but a task whose day hasn't come pays nothing,
        // just as in claim.
        if (isCarnival(kind) && task.days() > dayOfCarnival(role, goals)) return;
        if (game::stepOf(game::findGoal(goals, task.tasktype()), task.index()).waits())
            std::ranges::copy(game::parseRewards(task.arcreward()), std::back_inserter(rewards));
    });
    return rewards;
}

// The lambdas outlive this call and so hold the kind by value. takeReached and beginGoals need
// none, since they derive it from the activity they are given.
ActivityRules rulesOf(int kind) {
    return {.kind = kind,
            .clear = [kind](State& state) { clearGoals(state, kind); },
            .takeUnclaimed = takeReached,
            .begin = beginGoals,
            .update = [kind](Role& role, State& state) { measure(role, state, kind); }};
}

const ActivityKinds goalKinds{
    rulesOf(POWER_GOALS),   rulesOf(LEVEL_GOALS), rulesOf(LOGIN_GOALS), rulesOf(SPENDING_GOALS),
    rulesOf(SERIAL_CHARGE), rulesOf(TASKS),       rulesOf(CARNIVAL),    rulesOf(FESTIVAL_CARNIVAL),
};

void count(Role& role, const Deed& deed) {
    if (!servesGoals(deed)) return;
    // Brings the state up to the current runs first, so the deed is counted in their lists and not
    // in those of a run that is over.
    State& state = activityState(role);
    // Summed by day, before any goal is measured: 60 and then 300 on one day make 360 under that
    // day's id.
    if (deed.kind == Deed::RECHARGE)
        (*role.state<saved::RechargeDays>().mutable_diamonds())[role.world.clock.dayId()] +=
            deed.count;
    for (const int kind : KINDS) {
        // Without this, goalsOf would add an empty list for a kind that isn't running.
        if (!runningActivity(role.world, kind)) continue;
        countDeed(goalsOf(state, kind), deed);
        // The client counts no task of a day still to come, so each new day tells of them again.
        measure(role, state, kind, isCarnival(kind) && deed.kind == Deed::LOGIN_DAY);
    }
}

template <class Response, class Request>
Response claim(Role& role, int kind, const Request& req) {
    const int64_t activity = requireRunning(role, kind);
    pb::GoalList& goals = goalsOf(activityState(role), kind);
    pb::GoalList::Goal* goal = game::findGoal(goals, req.type());
    const game::GoalStep step = game::stepOf(goal, req.idx());
    // Asked before waits(), so that somebody who claims twice is told the true reason.
    require(!step.taken, "You have taken this reward already.");
    require(step.waits(), "This goal isn't reached yet.");
    // Marked before the reward is given; if the task's day hasn't come, the refusal below undoes
    // the mark.
    game::complete(*goal, req.idx());

    Response resp;
    eachTask(activityConf(role.world, activity), [&](const auto& task) {
        // Rows are matched by index alone, so an index has to be unique within an activity, across
        // its goal types.
        if (task.index() != req.idx()) return;
        require(!isCarnival(kind) || task.days() <= dayOfCarnival(role, goals),
                "This task's day hasn't come yet.");
        Trade(role, resp).give(game::parseRewards(task.arcreward()));
    });
    using namespace game::goal_type;
    // A claimed goal is itself a deed that goals can count. Claims of these two types report none,
    // so they don't count as further claimed goals.
    if (req.type() != CARNIVAL_TASKS && req.type() != FESTIVAL_TASKS)
        report(role, {Deed::GOAL, activity});
    return resp;
}

pb::GoalRewardResp claimTarget(Role& role, const pb::GoalRewardReq& req) {
    const int kind = game::activityKind(req.activity_id());
    // The kind comes from an id that the client sent. The first test keeps out kinds without
    // goals; the second refuses an earlier run of the same kind, whose id differs from the running
    // one.
    require(std::ranges::count(KINDS, kind) && requireRunning(role, kind) == req.activity_id(),
            "This event is over.");
    return claim<pb::GoalRewardResp>(role, kind, req);
}

// With the kind as a template argument, each entry below is a plain function of role and request,
// as the table's other handlers are.
template <int kind, class Request, class Response>
Response claimOf(Role& role, const Request& req) {
    return claim<Response>(role, kind, req);
}

const Answers goalAnswers{
    {"activity.target.reward", claimTarget},
    {"activity.taskReward", claimOf<TASKS, pb::ActvyEdenRewardReq, pb::ActvyEdenRewardResp>},
    {"activity.carnival.reward", claimOf<CARNIVAL, pb::CarnivalRewardReq, pb::CarnivalRewardResp>},
    {"activity.carnivalspe.reward",
     claimOf<FESTIVAL_CARNIVAL, pb::FestivalCarnivalRewardReq, pb::FestivalCarnivalRewardResp>},
};

// Reported deeds reach count through this hook, the GOAL deeds that claim reports among them.
const Hooks goalHooks{OnDeed{count}};

}  // namespace

}  // namespace server
