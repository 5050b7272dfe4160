/*
 * Registers SHOW_REWARD with its layout and controller, and leaves the function id and the kind at
 * their defaults.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/event/Options.h"
#include "app/module/event/ShowRewardController.h"

namespace game::event {

const Screens screens{
    {.name = SHOW_REWARD,
     .path = "app.module.event.ShowRewardController",
     .layout = "View/EventUI/ShowRewardUI.csb",
     .make = screen<ShowRewardController>},
};

}  // namespace game::event
