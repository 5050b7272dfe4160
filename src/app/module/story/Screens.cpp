/*
 * Lists the screens of stories in one table, each with its name, its layout file and the
 * controller that is made for it.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/story/Options.h"
#include "app/module/story/calling/JobConfirmUIController.h"
#include "app/module/story/calling/JobUIController.h"
#include "app/module/story/rewards/EventEquipController.h"
#include "app/module/story/rewards/ShowRewardController.h"

namespace game::story {

// Fields left out keep their defaults, such as the kind of SHOW_REWARD, and those given must stand
// in the order in which the struct declares them.
const Screens screens{
    {.name = SHOW_REWARD,
     .path = "app.module.event.ShowRewardController",
     .layout = "View/EventUI/ShowRewardUI.csb",
     .make = screen<ShowRewardController>},
    {.name = EVENT_JOB,
     .path = "app.module.event.JobUIController",
     .layout = "View/EventUI/JobUI.csb",
     .kind = ScreenKind::STAYING,
     .fullScreen = true,
     .make = screen<JobUIController>},
    {.name = EVENT_JOB_CONFIRM,
     .path = "app.module.event.JobConfirmUIController",
     .layout = "View/EventUI/JobConfirmUI.csb",
     .make = screen<JobConfirmUIController>},
    {.name = EVENT_EQUIP,
     .path = "app.module.event.EventEquipController",
     .layout = "View/EventUI/EventEquipUI.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<EventEquipController>},
};

}  // namespace game::story
