/*
 * Looks up and changes the player's progress in activities: steps of goals, gifts bought, rewards
 * for time online and days of the sign-in. Lookups of goals and gifts return pointers into the
 * messages passed in, so they shouldn't be kept across a change to those lists. Taking a reward
 * moves a step from the open list to the taken one, and the lookups tell its status by the list
 * that holds it.
 */
#include "app/model/activity/ActivityStates.h"

#include <algorithm>
#include <cmath>

#include "app/Registry.h"
#include "app/config/TimeSpans.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/model/activity/ActivityListData.h"

namespace game {

namespace {

template <class Steps>
auto findStep(Steps& steps, int64_t idx) {
    return std::find_if(steps.begin(), steps.end(),
                        [idx](const auto& step) { return step.idx() == idx; });
}

// Does nothing when `from` has no such step, so completing a step twice doesn't add it twice. The
// copy has to come before the erase, which invalidates the iterator.
template <class Steps>
void move(Steps& from, Steps& to, int64_t idx) {
    const auto step = findStep(from, idx);
    if (step == from.end()) return;
    *to.Add() = *step;
    from.erase(step);
}

template <class Goals>
auto* goalOfType(Goals& goals, int64_t type) {
    const auto goal = std::find_if(goals.begin(), goals.end(),
                                   [type](const auto& each) { return each.type() == type; });
    return goal == goals.end() ? nullptr : &*goal;
}

}  // namespace

const pb::GoalList::Goal* findGoal(const pb::GoalList& goals, int64_t type) {
    return goalOfType(goals.goals(), type);
}

pb::GoalList::Goal* findGoal(pb::GoalList& goals, int64_t type) {
    return goalOfType(*goals.mutable_goals(), type);
}

int carnivalDay(LocalTime began, LocalTime now) {
    // The end of today rather than `now`, so that the number changes at midnight and not at the
    // hour of the beginning.
    const LocalTime midnight{(TimeData::dayId(now) + 1) * DAY};
    // Begun at 10:00, the first day ends 14 hours later: floor(14/24) + 1 = 1; the next day gives
    // floor(38/24) + 1 = 2. Rounding down also keeps the day before at 0, where a plain cast would
    // give 1.
    return int(std::floor(double(midnight - began) / DAY)) + 1;
}

GoalStep find(const pb::GoalList::Entity1& goal, int64_t cond) {
    for (const auto& step : goal.got_conds())
        if (step.cond() == cond) return {&step, true, goal.curval()};
    for (const auto& step : goal.conds())
        if (step.cond() == cond) return {&step, false, goal.curval()};
    return {};
}

GoalStep stepOf(const pb::GoalList::Goal* goal, int64_t idx) {
    if (!goal) return {};
    // Entity1 has one progress for all its steps, while each step of entity2 carries its own. If
    // both hold the number with the same status, entity1 wins, as it does in complete().
    for (const bool taken : {false, true}) {
        const auto& shared = taken ? goal->entity1().got_conds() : goal->entity1().conds();
        if (const auto step = findStep(shared, idx); step != shared.end())
            return {&*step, taken, goal->entity1().curval()};
        const auto& own = taken ? goal->entity2().got_conds() : goal->entity2().conds();
        if (const auto step = findStep(own, idx); step != own.end())
            return {&*step, taken, step->curval()};
    }
    return {};
}

bool reaches(int64_t goalType, int64_t progress, const pb::GoalList::Condition& step) {
    // A condition of 100 is met by rank 50 but not by rank 150; for other goals it is the other
    // way round.
    return goalType == goal_type::ARENA_RANK ? progress <= step.cond() : progress >= step.cond();
}

void complete(pb::GoalList::Entity1& goal, int64_t idx) {
    move(*goal.mutable_conds(), *goal.mutable_got_conds(), idx);
}

void complete(pb::GoalList::Goal& goal, int64_t idx) {
    const auto& shared = goal.entity1().conds();
    if (findStep(shared, idx) != shared.end()) return complete(*goal.mutable_entity1(), idx);
    // Asking for the mutable entity would create an empty one in a goal that has none.
    if (!goal.has_entity2()) return;
    pb::GoalList::Entity2& each = *goal.mutable_entity2();
    move(*each.mutable_conds(), *each.mutable_got_conds(), idx);
}

void got_idx(pb::ActivityState::CatHand& fund, int64_t idx) {
    move(*fund.mutable_chconds(), *fund.mutable_got_chconds(), idx);
}

const pb::ActivityState::VipGift::Record* get_info(const pb::ActivityState::VipGift& gifts,
                                                   int64_t idx) {
    const auto record = findStep(gifts.vipgiftconds(), idx);
    return record == gifts.vipgiftconds().end() ? nullptr : &*record;
}

void buy(pb::ActivityState::VipGift& gifts, int64_t idx) {
    auto& records = *gifts.mutable_vipgiftconds();
    auto record = findStep(records, idx);
    if (record == records.end()) {
        records.Add()->set_idx(idx);
        // Adding may move the list's storage, so the iterator is fetched anew; the new record is
        // the last one.
        record = records.end() - 1;
    }
    record->set_cur_times(record->cur_times() + 1);
}

std::optional<OnlineReward> nextOnlineReward(const ActivityListData& activities) {
    if (!activities.state().has_online_reward()) return {};
    const auto& online = activities.state().online_reward();
    const Activity* running = activities.hasActivity(activityKind(online.activity_id()));
    if (!running) return {};
    const auto& chain = running->message->reward_config().online_reward_conf().onlinerewardcells();
    if (online.got_indexs_size() >= chain.size()) return {};
    // Rewards are taken in order, so the number taken is also the index of the next: after 2 of 5
    // it is chain[2], the third.
    const auto& next = chain[online.got_indexs_size()];
    return OnlineReward{&next, timeUntilOnlineFor(next.time(), activities.state())};
}

int64_t timeUntilOnlineFor(int64_t seconds, const pb::ActivityState& state) {
    const auto& online = state.online_reward();
    const int64_t since =
        ixo.time->nowtime() - ixo.time->toLocal(ServerTime{online.last_check_time()});
    // The total reaches only to the last check, so the time since then is added: for 600 seconds,
    // with 200 counted and a check 100 seconds ago, 300 remain.
    return seconds - online.total_time() - since;
}

std::vector<CheckInDay> getCheckInData(const pb::ActivityConf::CheckIn& conf) {
    std::vector<CheckInDay> days;
    for (const pb::ActivityCell& cell : conf.qdc_desc()) {
        const auto& reward = cell.arcreward().empty() ? cell.reward() : cell.arcreward(0).arcell();
        CheckInDay& day = days.emplace_back();
        // A reward is an id and a number. A cell with fewer values still leaves an empty day,
        // which keeps later days at their places.
        if (reward.size() >= 2) day = {reward[0], reward[1]};
        if (cell.vip_lv() > 0) day.vip = int(cell.vip_lv());
    }
    return days;
}

}  // namespace game
