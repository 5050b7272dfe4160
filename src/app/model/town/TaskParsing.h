#pragma once

#include <vector>

#include "app/model/parse/Messages.h"
#include "app/model/town/AchievementListData.h"
#include "app/model/town/TaskListData.h"

namespace pb {
class Achievement;
class AchievementList;
class Task;
class TaskList;
class TaskTarget;
}  // namespace pb

namespace game {

TaskRecord parseTask(const pb::Task& message);
std::vector<TaskProgress> parseTaskTargets(const Messages<pb::TaskTarget>& list);
/// Replaces the player's tasks, and those that are offered.
void parseTaskList(const pb::TaskList& message);

AchievementRecord parseAchv(const pb::Achievement& message);
/// Joins the achievements known already.
void parseAchvList(const pb::AchievementList& message);

}  // namespace game
