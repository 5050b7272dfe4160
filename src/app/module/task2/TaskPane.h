#pragma once

#include "app/extension/mvc/View.h"
#include "app/module/task2/TargetClass.h"

namespace game::task2 {

/// Fills the right side of the task list with a task's words, targets and rewards. The hand-in
/// button is the screen's own business.
void showTask(View& view, const FullTask& task);

}  // namespace game::task2
