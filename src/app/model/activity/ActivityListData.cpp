/*
 * Answers what activities are on, how far the player is in them and how many red points they
 * carry. What is on comes from `current`, progress from `state()`, and some answers need both. The
 * two are filled separately, so either may know an activity that the other lacks, and lookups then
 * give null or false. Points are counted under the kind worked out from the id, with a second
 * count for places inside an activity, and adding and removing have to be paired by the callers.
 */
#include "app/model/activity/ActivityListData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/activity/ActivityConf.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/activity/ActivityRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityStates.h"
#include "proto/activity.pb.h"

namespace game {

namespace {

// Only an entry with this very amount and status 1 makes it false. An amount that isn't listed, or
// an empty list before the first state, therefore counts as not taken.
bool notTaken(const pb::ActivityState::Payments& payments, int64_t limit) {
    constexpr int TAKEN = 1;
    return std::ranges::none_of(payments.reward_list(), [limit](const auto& reward) {
        return reward.condition() == limit && reward.status() == TAKEN;
    });
}

template <class Counts>
void lower(Counts& counts, const typename Counts::key_type& key) {
    // A key without an entry is left alone, so removing too often can't push a count below zero. A
    // count of 2 becomes 1 and stays; a count of 1 becomes 0 and its entry is erased, as
    // `pointList` holds no zeros.
    const auto found = counts.find(key);
    if (found != counts.end() && --found->second <= 0) counts.erase(found);
}

template <class Counts>
int countOf(const Counts& counts, const typename Counts::key_type& key) {
    const auto found = counts.find(key);
    return found == counts.end() ? 0 : found->second;
}

}  // namespace

int Activity::kind() const { return activityKind(id); }

std::vector<int> ActivityListData::kinds() const {
    std::vector<int> kinds;
    for (const Activity& activity : current) kinds.push_back(activity.kind());
    return kinds;
}

// The pointer leads into `current` and dangles once the list is replaced.
const Activity* ActivityListData::hasActivity(int kind) const {
    const auto found = std::ranges::find(current, kind, &Activity::kind);
    return found == current.end() ? nullptr : &*found;
}

std::optional<int> ActivityListData::tabOf(int kind) const {
    int tab = 0;
    for (const Activity& activity : current) {
        // Kinds without a row have no tab and use up no number: of three activities whose second
        // has no row, the third is on tab 2.
        if (!ixo.data->find<ActivityConfRow>(activity.kind())) continue;
        ++tab;
        if (activity.kind() == kind) return tab;
    }
    return {};
}

const pb::ActivityState& ActivityListData::state() const {
    // The default instance has every part unset, so callers can read nested fields without asking
    // whether `info` exists; numbers read as 0 and lists as empty.
    return info ? *info : pb::ActivityState::default_instance();
}

// Looks for the exact id, not the kind, and gives null also for an activity without a message. The
// result belongs to that message.
const pb::ActivityConf* ActivityListData::getRewardConfs(int64_t activity) const {
    const auto found = std::ranges::find(current, activity, &Activity::id);
    return found != current.end() && found->message ? &found->message->reward_config() : nullptr;
}

const pb::GoalList* ActivityListData::getTargetStatus(int64_t activity) const {
    for (const pb::GoalList& goals : state().goal_actvys())
        if (goals.activity_id() == activity) return &goals;
    return nullptr;
}

const pb::GoalList::Goal* ActivityListData::getTargetStatus(int64_t activity,
                                                            int64_t goalType) const {
    const pb::GoalList* goals = getTargetStatus(activity);
    return goals ? findGoal(*goals, goalType) : nullptr;
}

const pb::GoalList* ActivityListData::getCurCarnival() const {
    // `info` keeps the state of activities that are over, so the festival must also be in
    // `current`. Otherwise a finished festival would hide the carnival of new players.
    if (state().has_festival_carnival() && hasActivity(activity_kind::FESTIVAL_CARNIVAL))
        return &state().festival_carnival();
    return state().has_carnival() ? &state().carnival() : nullptr;
}

bool ActivityListData::isDoubleReward(int type) const {
    const Activity* activity = hasActivity(activity_kind::DOUBLE_REWARD);
    return activity && activity->message &&
           std::ranges::count(
               activity->message->reward_config().double_reward_conf().double_types(), type) > 0;
}

// ---- What was taken and what waits

bool ActivityListData::getCheckInStatus() const { return state().qian_dao().status() > 0; }

bool ActivityListData::getNewCheckInStatus(int day) const {
    return std::ranges::count(state().new_qian_dao().got_reward_days(), day) > 0;
}

bool ActivityListData::getDailyPayStatus(int64_t limit) const {
    return notTaken(state().meiri_leiji(), limit);
}

bool ActivityListData::getAllPayStatus(int64_t limit) const {
    return notTaken(state().jieduan_leiji(), limit);
}

const pb::ActivityState::SinglePayments::Reward* ActivityListData::getOnePayStatus(
    int64_t money) const {
    for (const auto& reward : state().meiri_danbi().reward_list())
        if (reward.condition() == money) return &reward;
    return nullptr;
}

bool ActivityListData::checkInWaits() const {
    if (!state().has_qian_dao()) return false;
    const auto& today = state().qian_dao();
    if (today.status() == NOT_SIGNED) return true;
    const Activity* running = hasActivity(activity_kind::CHECK_IN);
    if (today.status() != SIGNED_ONCE || !running) return false;

    // Past this point the first sign-in is made, and only the VIP's second helping can still wait.
    const std::vector<CheckInDay> days =
        getCheckInData(running->message->reward_config().qian_dao_conf());
    // A `day_idx` of 4 means day 3, which is `days[2]`. A `day_idx` of 1 gives day 0, which the
    // range check turns down before the index is used.
    const int64_t day = today.day_idx() - 1;  // from 1; the server has counted on already
    return day >= 1 && day <= std::ssize(days) &&
           ixo.user->role.vip_level >= days[size_t(day - 1)].vip.value_or(0);
}

bool ActivityListData::newCheckInWaits() const {
    // The cap keeps a longer count within the days that have rewards. With a count of 3 and days 1
    // and 3 taken, day 2 still waits; a count of 0 skips the loop.
    const int64_t reached = std::min<int64_t>(state().new_qian_dao().day_count(), SIGN_IN_DAYS);
    for (int day = 1; day <= reached; ++day)
        if (!getNewCheckInStatus(day)) return true;
    return false;
}

bool ActivityListData::contractWaits() const {
    const auto& cards = state().yue_ka();
    return (cards.expired_day_id() > 0 && cards.today_status() <= 0) ||
           (cards.nianka_is_valid() > 0 && cards.nianka_today_status() <= 0);
}

// ---- Red points

void ActivityListData::addPointFlag(int64_t activity, std::optional<int64_t> inner) {
    const int kind = activityKind(activity);
    ++pointList[kind];
    if (!inner) return;
    // For a carnival `inner` is a task's index, and it is turned into the tab here, so tasks on
    // one tab add up under one key.
    const bool byTab = activity_kind::isCarnival(kind);
    ++innerPoints_[{kind, byTab ? carnivalTab(*ixo.data, kind, int(*inner)) : *inner}];
}

void ActivityListData::removePointFlag(int64_t activity) {
    // Lowers the count of the kind only. A point that was added with `inner` also needs
    // `removePointListInner`.
    lower(pointList, activityKind(activity));
}

void ActivityListData::removePointListInner(int64_t activity, int64_t inner) {
    // The key is used as it is stored: for a carnival that is the tab, since no task index is
    // converted here or in `getPointListInner`.
    lower(innerPoints_, {activityKind(activity), inner});
}

int ActivityListData::getPointListInner(int64_t activity, int64_t inner) const {
    return countOf(innerPoints_, {activityKind(activity), inner});
}

int ActivityListData::getPointCount(int64_t activity) const {
    return countOf(pointList, activityKind(activity));
}

}  // namespace game
