/*
 * Ties the main menu's name to its layout and to the controller made for it, as a staying screen.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/town/main/Options.h"
#include "app/module/town/main/menu/MenuUIController.h"

namespace game::town {

const Screens menuScreens{
    {.name = MAIN_MENU,
     .path = "app.module.main.MenuUIController",
     .layout = "View/Main/MenuUI.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<MenuUIController>},
};

}  // namespace game::town
