/*
 * Registers the world boss's main screen and its chest screen under their keys from Options.h.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/challenge/worldboss/Options.h"
#include "app/module/challenge/worldboss/WorldBossChestUIController.h"
#include "app/module/challenge/worldboss/WorldBossUIController.h"

namespace game::challenge {

// Only the main screen has a functionId and fills the screen; the chest leaves both at their
// defaults.
const Screens worldbossScreens{
    {.name = PVE_WORLD_BOSS,
     .path = "app.module.pve.WorldBossUIController",
     .layout = "View/Pve/WorldBossUI.csb",
     .functionId = MODULE_ID::pve_2_boss,
     .fullScreen = true,
     .make = screen<WorldBossUIController>},
    {.name = PVE_WORLD_BOSS_CHEST,
     .path = "app.module.pve.WorldBossChestUIController",
     .layout = "View/Pve/WorldBossChestUI.csb",
     .make = screen<WorldBossChestUIController>},
};

}  // namespace game::challenge
