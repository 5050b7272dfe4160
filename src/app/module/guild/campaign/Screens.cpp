#include "app/extension/mvc/Screens.h"

#include "app/module/guild/Options.h"
#include "app/module/guild/campaign/PveLevelUIController.h"
#include "app/module/guild/campaign/PveMapUIController.h"
#include "app/module/guild/campaign/PveNoticeUIController.h"
#include "app/module/guild/campaign/PveUIController.h"

namespace game::guild {

const Screens pveScreens{
    {.name = GUILD_PVE,
     .path = "app.module.guild.PveUIController",
     .layout = "View/Guild/PveUI.csb",
     .fullScreen = true,
     .make = screen<PveUIController>},
    {.name = GUILD_PVE_MAP,
     .path = "app.module.guild.PveMapUIController",
     .layout = "View/Guild/PveMapUI.csb",
     .fullScreen = true,
     .make = screen<PveMapUIController>},
    {.name = GUILD_PVE_LEVEL,
     .path = "app.module.guild.PveLevelUIController",
     .layout = "View/Guild/PveLevelUI.csb",
     .make = screen<PveLevelUIController>},
    {.name = GUILD_PVE_NOTICE,
     .path = "app.module.guild.PveNoticeUIController",
     .layout = "View/Guild/PveNoticeUI.csb",
     .make = screen<PveNoticeUIController>},
};

}  // namespace game::guild
