/*
 * Lists the guild war's screens, tying each screen key to its path, its layout file and the
 * factory that makes its controller. Code elsewhere opens a screen by its key alone, as the war
 * room does with GUILD_PVP_ATTACK, and so needs no controller's header.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/guild/Options.h"
#include "app/module/guild/war/PvpAttackUIController.h"
#include "app/module/guild/war/PvpRankUIController.h"
#include "app/module/guild/war/PvpRecordUIController.h"
#include "app/module/guild/war/PvpTerritoryUIController.h"
#include "app/module/guild/war/PvpTimeSelectorUIController.h"
#include "app/module/guild/war/WarRoom.h"

namespace game::guild {

// The paths don't follow the folders: they leave out "war", so moving a source file doesn't call
// for a new path. The time selector is the one entry that leaves fullScreen at its default.
const Screens warScreens{
    {.name = GUILD_PVP,
     .path = "app.module.guild.PvpUIController",
     .layout = "View/Guild/pvp/PvpUI.csb",
     .fullScreen = true,
     .make = screen<PvpUIController>},
    {.name = GUILD_PVP_TIME_SELECTOR,
     .path = "app.module.guild.PvpTimeSelectorUIController",
     .layout = "View/Guild/pvp/PvpTimeSelectorUI.csb",
     .make = screen<PvpTimeSelectorUIController>},
    {.name = GUILD_PVP_ATTACK,
     .path = "app.module.guild.PvpAttackUIController",
     .layout = "View/Guild/pvp/PvpAttackUI.csb",
     .fullScreen = true,
     .make = screen<PvpAttackUIController>},
    {.name = GUILD_PVP_TERRITORY,
     .path = "app.module.guild.PvpTerritoryUIController",
     .layout = "View/Guild/pvp/PvpTerritoryUI.csb",
     .fullScreen = true,
     .make = screen<PvpTerritoryUIController>},
    {.name = GUILD_PVP_RANK,
     .path = "app.module.guild.PvpRankUIController",
     .layout = "View/Guild/pvp/PvpRankUI.csb",
     .fullScreen = true,
     .make = screen<PvpRankUIController>},
    {.name = GUILD_PVP_RECORD,
     .path = "app.module.guild.PvpRecordUIController",
     .layout = "View/Guild/pvp/PvpRecordUI.csb",
     .fullScreen = true,
     .make = screen<PvpRecordUIController>},
};

}  // namespace game::guild
