#include "app/extension/mvc/Screens.h"

#include "app/module/activity/ActivityFrameController.h"
#include "app/module/activity/NewCheckInPushUIController.h"
#include "app/module/activity/Options.h"

namespace game::activity {

const Screens screens{
    {.name = ACTIVITY_FRAME,
     .path = "app.module.activity.ActivityFrameController",
     .layout = "View/ActivityUI/ActivityFrame.csb",
     .fullScreen = true,
     .make = screen<ActivityFrameController>},
    {.name = NEW_CHECK_IN_PUSH,
     .path = "app.module.activity.NewCheckInPushUIController",
     .layout = "View/ActivityUI/NewCheckInPushUI.csb",
     .make = screen<NewCheckInPushUIController>},
};

}  // namespace game::activity
