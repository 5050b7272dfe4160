#pragma once

#include <vector>

#include "app/config/town/Task.h"
#include "server/game/Deeds.h"
#include "server/game/Role.h"

/// A role's tasks. All but those of a job come by themselves, the daily and timed ones anew each
/// day; all count deeds.
namespace server {

class Trade;

/// The role has the task from now on, and is told so.
void giveTask(Role& role, const game::TaskRow& row);
/// Takes on a task that somebody offers; refuses when he doesn't.
const pb::Task& acceptTask(Role& role, int64_t id, int64_t npc);
/// Null unless the role has taken it on.
const pb::Task* findTask(const Role& role, int64_t id);
/// Takes a task away without a reward.
void dropTask(Role& role, int64_t id);
/// Ends a completed task: takes the items that it asked for and gives its reward. Refuses for any
/// other.
void handIn(Role& role, int64_t id, Trade& trade);
/// Offers, or gives, the tasks whose turn has come. To be called when a chapter opens.
void openTasks(Role& role);

/// What counts from before a task: a stage needn't be won again, nor can a story be retold.
int64_t headStart(Role& role, const game::TaskTarget& target);
/// How far a target has come after a deed; as far as before when the deed is none of its business.
int64_t progressAfter(Role& role, const game::TaskTarget& target, int64_t before, const Deed& deed);

/// What one victory in a stage yields for the tasks that still look for something there.
std::vector<game::ItemCount> taskDrops(const Role& role, int64_t stage);

}  // namespace server
