#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/config/table/Values.h"
#include "app/model/activity/ActivityStates.h"
#include "app/module/common/controls/Claim.h"

/// The goals of activities as their tabs list them.
namespace game::activity {

using common::Claim;

/// For the tabs that go by what the server counts as reached.
Claim claimOf(const GoalStep& step);

/// One row in a list of tasks.
struct Task {
    int64_t index = 0;
    int64_t type = 0;  ///< a row of Format
    std::string text = {};
    std::vector<ItemCount> rewards = {};
    int64_t day = 0;  ///< of a carnival, from which it can be claimed
    int64_t tab = 0;

    // Filled by `withProgress`.
    Claim claim = Claim::UNREACHED;
    int64_t cur = 0;
    int64_t cond = 0;
};
Task taskOf(const pb::ActivityCell& row);
Task taskOf(const pb::ActivityConf::Carnival::Task& row);

/// Those that the record knows, by their counters: first the reached ones, last the claimed ones.
std::vector<Task> withProgress(std::vector<Task> tasks, const pb::GoalList& record);

/// A task's reward was taken: the record follows.
void completeTask(pb::GoalList& record, int64_t type, int64_t index);

/// Asks for the reward of a goal activity's step. `claimed` is called once the record has it as
/// taken.
void claimTarget(int64_t activity, int64_t type, int64_t index, std::function<void()> claimed);

}  // namespace game::activity
