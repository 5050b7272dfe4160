/*
 * Lists the task screen, which fills the whole screen and is bound to the task function, and the
 * popup that shows where a target can be met, which has neither setting.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/town/task/Options.h"
#include "app/module/town/task/TaskTargetDetailUIController.h"
#include "app/module/town/task/TaskUIController.h"

namespace game::task {

const Screens screens{
    {.name = TASK,
     .path = "app.module.task2.TaskUIController",
     .layout = "View/TaskUI2/TaskUI.csb",
     .functionId = MODULE_ID::task,
     .fullScreen = true,
     .make = screen<TaskUIController>},
    {.name = TASK_TARGET_DETAIL,
     .path = "app.module.task2.TaskTargetDetailUIController",
     .layout = "View/TaskUI2/TaskTargetDetailUI.csb",
     .make = screen<TaskTargetDetailUIController>},
};

}  // namespace game::task
