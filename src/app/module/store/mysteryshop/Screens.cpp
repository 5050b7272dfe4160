/*
 * Registers the mystery shop under the name in Options.h, with its layout and the controller made
 * for it. It takes no arguments.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/store/mysteryshop/MysteryShopController.h"
#include "app/module/store/mysteryshop/Options.h"

namespace game::mysteryshop {

const Screens screens{
    {.name = MYSTERY_SHOP,
     .path = "app.module.mysteryshop.MysteryShopController",
     .layout = "View/MysteryShop/MysteryShopUI.csb",
     .make = screen<MysteryShopController>},
};

}  // namespace game::mysteryshop
