/*
 * Registers the heirloom screen and its success popup, tying each screen's name to its layout and
 * to the class that is made for it; only the first is marked as full screen.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/heroes/heirlooms/InheritController.h"
#include "app/module/heroes/heirlooms/InheritSuccess.h"
#include "app/module/heroes/heirlooms/Options.h"

namespace game::heirlooms {

const Screens screens{
    {.name = INHERIT,
     .path = "app.module.inherit.InheritController",
     .layout = "View/Inherit/InheritUI.csb",
     .fullScreen = true,
     .make = screen<InheritController>},
    {.name = INHERIT_SUCCESS_POP,
     .path = "app.module.inherit.InheritSuccess",
     .layout = "View/Inherit/InheritSuccess.csb",
     .make = screen<InheritSuccess>},
};

}  // namespace game::heirlooms
