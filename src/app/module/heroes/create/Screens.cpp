/*
 * Describes the two role screens, tying each options constant to its layout and to the controller
 * that is made for it.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/heroes/create/CreateUIController.h"
#include "app/module/heroes/create/Options.h"
#include "app/module/heroes/create/RoleSelectUIController.h"

namespace game::create {

// Both are of the STAYING kind. Only CREATE has a functionId; SELECT_ROLE leaves that field at its
// default.
const Screens screens{
    {.name = CREATE,
     .path = "app.module.create.CreateUIController",
     .layout = "View/CreateUI/CreateUI.csb",
     .functionId = 1060,
     .kind = ScreenKind::STAYING,
     .make = screen<CreateUIController>},
    {.name = SELECT_ROLE,
     .path = "app.module.create.SelectUIController",
     .layout = "View/CreateUI/SelectUI.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<SelectUIController>},
};

}  // namespace game::create
