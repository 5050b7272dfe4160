#pragma once

#include <vector>

#include "app/config/Tables.h"
#include "app/config/Task.h"

/// Campsites, the people in them, and their tasks.
namespace game {

/// Where a chapter begins; 0 for a chapter without a campsite.
int64_t defaultCampsite(const Tables& tables, int chapter);
/// The chapter in whose campsites somebody always stands; 0 for nobody of the kind.
int chapterOfNpc(const Tables& tables, int64_t npc);

/// A task's targets in order; a gap ends them.
std::vector<TaskTarget> taskTargets(const TaskRow& task);

}  // namespace game
