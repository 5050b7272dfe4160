#pragma once

#include "app/extension/mvc/View.h"
#include "app/module/town/task/TargetClass.h"

namespace game::task {

/// Fills the right side of the task list with a task's words, targets and rewards. The hand-in
/// button is the screen's own business.
void showTask(View& view, const FullTask& task);

}  // namespace game::task
