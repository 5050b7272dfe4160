/*
 * Registers the share screen, tying its name to the layout and to the ShareUIController that runs
 * it.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/social/share/Options.h"
#include "app/module/social/share/ShareUIController.h"

namespace game::share {

const Screens screens{
    {.name = SHARE,
     .path = "app.module.share.ShareUIController",
     .layout = "View/Share/ShareUI.csb",
     .make = screen<ShareUIController>},
};

}  // namespace game::share
