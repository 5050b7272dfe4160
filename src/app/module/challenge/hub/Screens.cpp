/*
 * Registers the hub as a preloaded full-screen scene; its controller names the files to load,
 * which are those of the panorama.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/challenge/hub/ChallengeHub.h"
#include "app/module/challenge/hub/Options.h"

namespace game::challenge {

const Screens hubScreens{
    {.name = PVE_MENU,
     .path = "app.module.pve.MenuUIController",
     .layout = "View/Pve/MenuUI.csb",
     .functionId = MODULE_ID::challenges,
     .kind = ScreenKind::SCENE,
     .preload = true,
     .fullScreen = true,
     .make = screen<MenuUIController>},
};

}  // namespace game::challenge
