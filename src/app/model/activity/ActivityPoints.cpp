// The rules by which activities get their red points.
#include <algorithm>

#include "app/Registry.h"
#include "app/config/activity/ActivityExchange.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/activity/ActivityStates.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/LeaderData.h"

namespace game {

namespace {

using Goal = pb::GoalList::Goal;
using Step = pb::GoalList::Condition;
using Progress = pb::MsgActivityNotifyNew::Progress;
using CarnivalTask = pb::ActivityConf::Carnival::Task;

/// The activities that are one strip of rewards, each with the type of its goal.
constexpr std::pair<int, int> SINGLE_GOALS[] = {
    {activity_kind::POWER_GOALS, goal_type::POWER},
    {activity_kind::LEVEL_GOALS, goal_type::LEVEL},
    {activity_kind::LOGIN_GOALS, goal_type::LOGIN_DAYS},
    {activity_kind::SPENDING_GOALS, goal_type::DIAMONDS_SPENT},
};

/// For a step that the server counts as reached. Of a rank, only the server knows the best so far.
bool earned(int64_t goalType, int64_t progress, const Step& step) {
    // A better rank is a smaller number, so the comparison would be the wrong way round for it.
    // For other goals a progress of 30 does not earn a step with a `cond` of 50, whatever the
    // step's state says.
    return goalType == goal_type::ARENA_RANK || progress >= step.cond();
}

/// Calls `visit(step, progress)` for the unclaimed steps that the server counts as reached.
template <class Visit>
void eachReachedStep(const Goal& goal, Visit visit) {
    // Steps of `entity1` share the single `curval` of their entity, while each step of `entity2`
    // brings its own.
    for (const Step& step : goal.entity1().conds())
        if (step.state() != STEP_UNREACHED) visit(step, goal.entity1().curval());
    for (const Step& step : goal.entity2().conds())
        if (step.state() != STEP_UNREACHED) visit(step, step.curval());
}

/// Steps with a value of their own are pushed in the order in which the goal holds them.
int pairedSteps(const Goal& goal, const Progress& progress) {
    // The shorter list sets the limit, so an index is valid in both: 5 steps and 3 pushed values
    // make 3 pairs, and a push without such values makes none.
    return std::min(goal.entity2().conds_size(), progress.mgoalet2_size());
}

const pb::ActivityConf& confOfKind(const ActivityListData& activities, int64_t activity) {
    // Searches by kind, unlike `getRewardConfs`, which wants the exact id. When nothing fits, the
    // empty configuration makes the callers' loops run zero times.
    const Activity* running = activities.hasActivity(activityKind(activity));
    return running && running->message ? running->message->reward_config()
                                       : pb::ActivityConf::default_instance();
}

const pb::GoalList* goalsOfKind(const pb::ActivityState& state, int kind) {
    for (const pb::GoalList& goals : state.goal_actvys())
        if (activityKind(goals.activity_id()) == kind) return &goals;
    return nullptr;
}

/// The tasks of a carnival whose day has come.
class OpenTasks {
public:
    // Maps a task's index to the task, for tasks whose `days` is not above today's: on day 2 a
    // task of day 3 is left out. The map points into the configuration held by `current`, so an
    // object of this class is for use within one call.
    OpenTasks(const ActivityListData& activities, const pb::GoalList& carnival) {
        const int today =
            carnivalDay(ixo.time->toLocal({carnival.got_time()}), ixo.time->nowtime());
        const pb::ActivityConf& conf = confOfKind(activities, carnival.activity_id());
        for (const CarnivalTask& task : conf.carnival_conf().carnival_desc())
            if (task.days() <= today) tasks_[task.index()] = &task;
    }

    const CarnivalTask* find(int64_t index) const {
        // Null stands both for an unknown index and for a task whose day is still to come.
        const auto found = tasks_.find(index);
        return found == tasks_.end() ? nullptr : found->second;
    }

private:
    std::map<int64_t, const CarnivalTask*> tasks_;
};

bool canPayForACard() {
    const auto held = [](const ItemCount& cost) {
        return ixo.user->items.getItemNum(cost.id) >= cost.count;
    };
    // One row is enough, but all of its costs must be held, and holding exactly the count will do.
    return ixo.data->all<Activity_CardDuiRow>().first([&](const Activity_CardDuiRow& card) {
        return std::ranges::all_of(card.props, held);
    }) != nullptr;
}

}  // namespace

// Can run again without counting twice: the single flags take their point back before setting it,
// and the other rules go through `countOnce`. No event is posted from here, so a caller that needs
// a redraw has to see to it.
void ActivityListData::initPoint() {
    updatePointCheckIn(false);
    updatePointNewCheckIn(false);
    updatePointContract(false);
    updatePointFlagWithAllPay();
    updatePointFlagWithCarnival();
    updatePointFlagFinacial(false);
    updatePointScoreRank(false);
    updatePointTaskReward();
    updatePointGodOfWealth(false);
    updatePointSerialCharge();
    updatePointCardEx(false);
    for (const auto& [kind, goalType] : SINGLE_GOALS) countGoal(kind, goalType);
}

// ---- One point at most

void ActivityListData::setSingleFlag(int64_t activity, bool lit, bool notify) {
    // Removing first keeps the count at one: a lit flag goes from 1 to 0 and back to 1, and an
    // unlit one stays at 0. This holds as long as no other rule adds points to the same kind.
    removePointFlag(activity);
    if (lit) addPointFlag(activity);
    if (notify) ixo.evt->post(ACTIVITY_UPDATE_POINT);
}

void ActivityListData::updatePointGodOfWealth(bool notify) {
    if (!state().has_cai_shen_dao()) return;
    const auto& draws = state().cai_shen_dao();
    const int price = fortuneDrawPrice(*ixo.data, int(draws.level()));
    // A price of 0 or less keeps the point off however many diamonds there are. With a price of
    // 50, 50 diamonds light it and 49 do not. Diamonds are read at the time of the call, so the
    // rule must run again after they change.
    setSingleFlag(draws.activity_id(), price > 0 && price <= ixo.user->role.diamond, notify);
}

void ActivityListData::updatePointCheckIn(bool notify) {
    if (!state().has_qian_dao()) return;
    setSingleFlag(state().qian_dao().activity_id(), checkInWaits(), notify);
}

void ActivityListData::updatePointNewCheckIn(bool notify) {
    if (!state().has_new_qian_dao()) return;
    setSingleFlag(state().new_qian_dao().activity_id(), newCheckInWaits(), notify);
}

void ActivityListData::updatePointContract(bool notify) {
    if (!state().has_yue_ka()) return;
    setSingleFlag(state().yue_ka().activity_id(), contractWaits(), notify);
}

void ActivityListData::updatePointFirst(bool notify) {
    if (!state().has_first_recharge()) return;
    const auto& first = state().first_recharge();
    setSingleFlag(first.activity_id(), first.status() == FIRST_GIFT_WAITS, notify);
}

void ActivityListData::updatePointScoreRank(bool notify) {
    constexpr int TAKEN = 1;
    const auto& race = state().qiang_jifen();
    const pb::ActivityConf* conf = getRewardConfs(race.activity_id());
    // The tiers' state and their configuration are both needed, and the configuration is there
    // only while the activity with this id is running.
    if (!race.has_qjifen() || !conf || !conf->has_qjifen_conf()) return;

    const auto& score = race.qjifen();
    // Only tiers known to both lists are looked at: with 5 configured and 3 in the state, the
    // first 3. The bound also keeps the end iterator below within the state's list.
    const int tiers = std::min(conf->qjifen_conf().reward_list_size(), score.reward_list_size());
    const bool rewardWaits = std::any_of(
        score.reward_list().begin(), score.reward_list().begin() + tiers, [&](const auto& tier) {
            return tier.state() != TAKEN && score.point() >= tier.needpoint();
        });
    const bool freeDraw = score.next_chou_time() == 0;
    // A waiting tier and a free draw share the one point, so it goes out only when neither is
    // left.
    setSingleFlag(race.activity_id(), rewardWaits || freeDraw, notify);
}

void ActivityListData::updatePointCardEx(bool notify) {
    if (!state().has_card_exchange()) return;
    const auto& exchange = state().card_exchange();
    // The uses are tested first, so the table isn't searched once they have run out.
    setSingleFlag(exchange.activity_id(), exchange.use_times() > 0 && canPayForACard(), notify);
}

// ---- One point for each reward

bool ActivityListData::countOnce(const Reward& reward, int64_t activity,
                                 std::optional<int64_t> inner) {
    // `insert` reports false for a reward that is in the set already. The entry stays when the
    // point is removed, so a rule that runs again after a claim doesn't light the same reward
    // anew.
    if (!counted_.insert(reward).second) return false;
    addPointFlag(activity, inner);
    return true;
}

void ActivityListData::updatePointFlagWithAllPay() {
    if (!state().has_jieduan_leiji()) return;
    const auto& paid = state().jieduan_leiji();
    const int64_t id = paid.activity_id();
    for (const pb::ActivityCell& tier : confOfKind(*this, id).leiji_conf().reward_desc()) {
        const bool listed = std::ranges::any_of(paid.reward_list(), [&](const auto& reward) {
            return reward.condition() == tier.limit();
        });
        // With 100 paid and tiers at 60, 100 and 200, the first two get a point unless they are
        // listed. The 0 in the key stands for no goal type, and the limit serves as the reward's
        // number.
        if (tier.limit() <= paid.total_money() && !listed) countOnce({id, 0, tier.limit()}, id);
    }
}

void ActivityListData::updatePointFlagFinacial(bool notify) {
    constexpr int BOUGHT = 1;
    const auto& fund = state().cat_hand();
    // Also ends the rule before any state has come, since the status then reads 0.
    if (fund.status() != BOUGHT) return;
    for (const auto& tier : fund.chconds())
        if (tier.level() <= ixo.user->leader.level)
            countOnce({fund.activity_id(), 0, tier.level()}, fund.activity_id(), tier.level());
    if (notify) ixo.evt->post(ACTIVITY_UPDATE_POINT);
}

void ActivityListData::countReached(int64_t activity, const Goal& goal) {
    eachReachedStep(goal, [&](const Step& step, int64_t progress) {
        // The key holds the goal's type as well as the step's index, because steps of different
        // goals may share an index.
        if (earned(goal.type(), progress, step))
            countOnce({activity, goal.type(), step.idx()}, activity);
    });
}

void ActivityListData::countGoal(int kind, int64_t goalType) {
    const pb::GoalList* goals = goalsOfKind(state(), kind);
    // A missing list and a missing goal both end here without a point. The id comes from the list
    // that was found, as the caller knows only the kind.
    if (const Goal* goal = goals ? findGoal(*goals, goalType) : nullptr)
        countReached(goals->activity_id(), *goal);
}

void ActivityListData::updatePointSerialCharge() {
    using namespace goal_type;
    const pb::GoalList* goals = goalsOfKind(state(), activity_kind::SERIAL_CHARGE);
    if (!goals) return;
    // Only one of the two goals is counted, and the one for recharge days goes first. If the list
    // holds neither, `countGoal` finds nothing and adds nothing.
    countGoal(activity_kind::SERIAL_CHARGE,
              findGoal(*goals, RECHARGE_DAYS) ? RECHARGE_DAYS : DAYS_OF_AMOUNT);
}

void ActivityListData::updatePointTaskReward() {
    // Without this part the goals read as an empty list, so no check is needed before the loop.
    for (const Goal& goal : state().eden().goals())
        countReached(state().eden().activity_id(), goal);
}

void ActivityListData::updatePointFlagWithCarnival() {
    const pb::GoalList* carnival = getCurCarnival();
    if (!carnival) return;
    const int64_t id = carnival->activity_id();
    const OpenTasks open(*this, *carnival);
    for (const Goal& goal : carnival->goals())
        eachReachedStep(goal, [&](const Step& step, int64_t progress) {
            // A task that isn't open yet is skipped before `countOnce`, so it doesn't enter
            // `counted_` and can still get its point when the rule runs on its day.
            const CarnivalTask* task = open.find(step.idx());
            if (task && earned(task->tasktype(), progress, step))
                countOnce({id, goal.type(), step.idx()}, id, step.idx());
        });
}

// ---- Pushed progress

void ActivityListData::updatePointFlagReward(const pb::MsgActivityNotifyNew& push) {
    if (!push.has_activity_id() || push.goal_act_notifys().empty()) return;
    const int kind = activityKind(push.activity_id());
    if (activity_kind::isCarnival(kind)) {
        countCarnivalPush(push);
        // Posted even if the push added no point, and likewise for tasks below. Other kinds post
        // nothing here.
        ixo.evt->post(UPDATE_REWARD_CARNIVAL);
    } else if (kind == activity_kind::TASKS) {
        countTaskPush(push);
        ixo.evt->post(UPDATE_REWARD_TASK);
    } else {
        countGoalPush(push);
    }
}

void ActivityListData::countCarnivalPush(const pb::MsgActivityNotifyNew& push) {
    const pb::GoalList* carnival = getCurCarnival();
    // While the festival's carnival is the current one, a push for the new players' carnival is
    // dropped, and the other way round. Kinds are compared, so the two ids may differ within a
    // kind.
    if (!carnival || activityKind(carnival->activity_id()) != activityKind(push.activity_id()))
        return;
    const OpenTasks open(*this, *carnival);
    for (const Progress& progress : push.goal_act_notifys()) {
        const Goal* goal = findGoal(*carnival, progress.type());
        if (!goal) continue;
        const auto count = [&](int64_t idx, int64_t value, const Step& step) {
            const CarnivalTask* task = open.find(idx);
            // The key uses the stored carnival's id, as `updatePointFlagWithCarnival` does, so a
            // reward counted by one of them isn't counted again by the other.
            if (task && reaches(task->tasktype(), value, step))
                countOnce({carnival->activity_id(), goal->type(), idx}, push.activity_id(), idx);
        };
        // An absent part would read as a progress of 0, so its presence is tested first.
        if (progress.has_mgoalet1())
            for (const Step& step : goal->entity1().conds())
                count(step.idx(), progress.mgoalet1().curval(), step);
        for (int i = 0; i < pairedSteps(*goal, progress); ++i)
            count(progress.mgoalet2(i).idx(), progress.mgoalet2(i).curval(),
                  goal->entity2().conds(i));
    }
}

void ActivityListData::countTaskPush(const pb::MsgActivityNotifyNew& push) {
    // Must come before `mutable_eden`, which would create the part and make an unknown state look
    // known. It also proves that `info` is set, because the default state has no such part.
    if (!state().has_eden()) return;
    pb::GoalList& tasks = *info->mutable_eden();
    for (const Progress& progress : push.goal_act_notifys()) {
        Goal* goal = findGoal(tasks, progress.type());
        if (!goal) continue;
        const auto counts = [&](int64_t idx, int64_t value, const Step& step) {
            // The order matters: a step enters `counted_` only after its condition is met, or it
            // could not get its point later. The result is true only the first time, so the stored
            // progress below changes only together with a new point.
            return reaches(goal->type(), value, step) &&
                   countOnce({tasks.activity_id(), goal->type(), idx}, push.activity_id());
        };
        const int64_t shared = progress.mgoalet1().curval();
        for (const Step& step : goal->entity1().conds())
            if (progress.has_mgoalet1() && counts(step.idx(), shared, step))
                goal->mutable_entity1()->set_curval(shared);
        for (int i = 0; i < pairedSteps(*goal, progress); ++i) {
            Step& step = *goal->mutable_entity2()->mutable_conds(i);
            const auto& own = progress.mgoalet2(i);
            // Here each step keeps its own value, and only the step that has just got its point is
            // written.
            if (counts(own.idx(), own.curval(), step)) step.set_curval(own.curval());
        }
    }
}

void ActivityListData::countGoalPush(const pb::MsgActivityNotifyNew& push) {
    const int64_t id = push.activity_id();
    for (const Progress& progress : push.goal_act_notifys()) {
        // Found by the exact id, so a push for another activity of the same kind adds nothing.
        const Goal* goal = getTargetStatus(id, progress.type());
        if (!goal) continue;
        const auto count = [&](const Step& step, int64_t value) {
            // Reaching the condition exactly is enough: a value of 5 meets a `cond` of 5. The key
            // has the same form as in `countReached`, so a reward already counted from the full
            // state gets no second point.
            if (step.cond() <= value) countOnce({id, goal->type(), step.idx()}, id);
        };
        if (progress.has_mgoalet1())
            for (const Step& step : goal->entity1().conds())
                count(step, progress.mgoalet1().curval());
        for (const auto& own : progress.mgoalet2())
            for (const Step& step : goal->entity2().conds())
                if (step.idx() == own.idx()) count(step, own.curval());
    }
}

}  // namespace game
