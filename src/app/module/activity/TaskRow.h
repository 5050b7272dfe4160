#pragma once

#include "app/extension/mvc/View.h"
#include "app/module/activity/Goals.h"

namespace game::activity {

/// Fills a row of tasks with the goal, its progress and its rewards; `done` turns the row grey.
/// Its button "b_get" is the tab's to fill.
void fillTaskRow(View& row, const Task& task, bool done);

}  // namespace game::activity
