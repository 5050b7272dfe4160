#pragma once

#include "app/extension/mvc/View.h"
#include "app/module/activity/Goals.h"

namespace game::activity {

/// Fills a row of tasks with the goal, its progress and its rewards. It is lit while the reward
/// waits and grey once that is taken. Its button "b_get" is the tab's to fill.
void fillTaskRow(View& row, const Task& task, Claim claim);

}  // namespace game::activity
