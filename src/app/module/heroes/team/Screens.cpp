/*
 * Ties the name `TEAM` to the formation screen's layout and to the controller made for it.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/heroes/team/TeamUIController.h"

namespace game::team {

const Screens screens{
    {.name = TEAM,
     .path = "app.module.team.TeamUIController",
     .layout = "View/TeamUI/TeamUI.csb",
     .fullScreen = true,
     .make = screen<TeamUIController>},
};

}  // namespace game::team
