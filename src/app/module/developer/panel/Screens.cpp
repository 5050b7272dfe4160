/*
 * Ties the ASSIST screen to its layout and to the controller that runs it.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/developer/panel/AssistController.h"
#include "app/module/developer/panel/Options.h"

namespace game::developer {

const Screens panelScreens{
    {.name = ASSIST,
     .path = "app.module.main.AssistController",
     .layout = "View/Main/AssistUI.csb",
     .make = screen<AssistController>},
};

}  // namespace game::developer
