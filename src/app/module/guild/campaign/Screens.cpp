/*
 * Describes the four screens of the guild's campaign, tying the name that callers give to openUI
 * to a layout and to the function that makes the controller.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/guild/Options.h"
#include "app/module/guild/campaign/PveLevelUIController.h"
#include "app/module/guild/campaign/PveMapUIController.h"
#include "app/module/guild/campaign/PveNoticeUIController.h"
#include "app/module/guild/campaign/PveUIController.h"

namespace game::guild {

// The chapters and the map are marked as full screens, the level and the notice are not. The paths
// are plain strings that the compiler doesn't compare with the classes, so renaming a controller
// leaves its path as it was.
const Screens pveScreens{
    {.name = GUILD_PVE,
     .path = "app.module.guild.PveUIController",
     .layout = "View/Guild/pve/PveUI.csb",
     .fullScreen = true,
     .make = screen<PveUIController>},
    {.name = GUILD_PVE_MAP,
     .path = "app.module.guild.PveMapUIController",
     .layout = "View/Guild/pve/PveMapUI.csb",
     .fullScreen = true,
     .make = screen<PveMapUIController>},
    {.name = GUILD_PVE_LEVEL,
     .path = "app.module.guild.PveLevelUIController",
     .layout = "View/Guild/pve/PveLevelUI.csb",
     .make = screen<PveLevelUIController>},
    {.name = GUILD_PVE_NOTICE,
     .path = "app.module.guild.PveNoticeUIController",
     .layout = "View/Guild/pve/PveNoticeUI.csb",
     .make = screen<PveNoticeUIController>},
};

}  // namespace game::guild
