/*
 * Turns configured rows of an activity into tasks with text and rewards, then joins them with the
 * player's goal record for counters and claim states. A tab makes tasks with `taskOf` and passes
 * them through `withProgress`. `claimTarget` sends a claim and, on the reply, marks the step in
 * the shared records before it calls back. Rows and record meet by goal type and step index, so
 * both must stay as configured.
 */
#include "app/module/activity/Goals.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/Format.h"
#include "app/config/campaign/Stage.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/services/heroes/QualityManager.h"
#include "proto/activity_claims.pb.h"

namespace game::activity {

namespace {

/// The carnival's tabs whose numbers are steps of quality, and half stars.
constexpr int64_t QUALITY_TAB = 12, STARS_TAB = 6;

/// A campaign stage loses its numbering.
std::optional<std::string> stageName(int64_t id) {
    if (const auto* stage = ixo.data->find<StageRow>(id)) {
        const std::string name = ixo.string(stage->Stage_Name);
        const size_t dot = name.find('.');
        if (dot == std::string::npos) return name;
        // "3. Old Gate" gives "Old Gate". When only spaces follow the dot, the search finds
        // nothing, and the limit to the name's length yields an empty text instead of an exception
        // from `substr`.
        return name.substr(std::min(name.find_first_not_of(' ', dot + 1), name.size()));
    }
    if (const auto* ruin = ixo.data->find<Stage_YijiRow>(id)) return ixo.string(ruin->Stage_Name);
    return {};
}

/// Empty for an unknown type of goal.
template <class... Values>
std::string goalText(int64_t type, const Values&... values) {
    const auto* row = ixo.data->find<FormatRow>(type);
    return row ? formatText(ixo.string(row->Typename), values...) : std::string();
}

std::string textOf(const pb::ActivityCell& row) {
    if (row.para().empty()) return {};
    if (row.para_size() > 1) return goalText(row.tasktype(), row.para(0), row.para(1));
    // A lone parameter is tried as a stage id first, and shown as a plain number if neither table
    // has it.
    return goalText(row.tasktype(), stageName(row.para(0)).value_or(std::to_string(row.para(0))));
}

std::string textOf(const pb::ActivityConf::Carnival::Task& row) {
    if (row.para().empty()) return {};
    const int64_t number = row.para(0);
    const std::string first =
        row.tabtype() == QUALITY_TAB ? qua::getCDes(int(number)) : std::to_string(number);
    // The order turns round here: the second parameter goes into the text first, then the first
    // one or its quality name.
    if (row.para_size() > 1) return goalText(row.tasktype(), row.para(1), first);
    if (const auto stage = stageName(number)) return goalText(row.tasktype(), *stage);
    // A parameter of 7 is shown as 3.5; whole-number division would lose the half.
    if (row.tabtype() == STARS_TAB && row.tasktype() == goal_type::REFINED_TO)
        return goalText(row.tasktype(), double(number) / 2);
    return goalText(row.tasktype(), first);
}

}  // namespace

Claim claimOf(const GoalStep& step) {
    return step.taken ? Claim::TAKEN : step.waits() ? Claim::WAITS : Claim::UNREACHED;
}

Task taskOf(const pb::ActivityCell& row) {
    return {row.index(), row.tasktype(), textOf(row), parseRewards(row)};
}

Task taskOf(const pb::ActivityConf::Carnival::Task& row) {
    return {row.index(), row.tasktype(), textOf(row), parseRewards(row.arcreward()),
            row.days(),  row.tabtype()};
}

std::vector<Task> withProgress(std::vector<Task> tasks, const pb::GoalList& record) {
    std::vector<Task> known;
    for (Task& task : tasks) {
        const GoalStep found = stepOf(findGoal(record, task.type), task.index);
        // A task without a step in the record is dropped, so the result can be shorter than the
        // list given.
        if (!found.step) continue;
        task.cur = found.progress;
        task.cond = found.step->cond();
        task.claim = found.taken                                 ? Claim::TAKEN
                     : reaches(task.type, task.cur, *found.step) ? Claim::WAITS
                                                                 : Claim::UNREACHED;
        known.push_back(std::move(task));
    }
    // Sorts by the order of the enum's values. Being stable, it keeps the configured order among
    // tasks of equal state.
    std::ranges::stable_sort(known, {}, &Task::claim);
    return known;
}

void completeTask(pb::GoalList& record, int64_t type, int64_t index) {
    if (pb::GoalList::Goal* goal = findGoal(record, type)) complete(*goal, index);
}

void claimTarget(int64_t activity, int64_t type, int64_t index, std::function<void()> claimed) {
    pb::GoalRewardReq req;
    req.set_activity_id(activity);
    req.set_type(type);
    req.set_idx(index);
    // The reply comes after this function has returned, so the ids and the callback are captured
    // by copy. `claimed` is called without a test and must not be empty.
    sendRequest("activity.target.reward", req, {.rewards = true}, [=](const pb::GoalRewardResp&) {
        if (const auto& info = ixo.user->activity.info)
            for (pb::GoalList& record : *info->mutable_goal_actvys())
                if (record.activity_id() == activity) completeTask(record, type, index);
        claimed();
    });
}

}  // namespace game::activity
