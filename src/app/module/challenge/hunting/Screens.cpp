/*
 * Ties the four hunting screen keys to their layouts and controllers in one table, built as a
 * static object when the program starts. A key from Options.h needs its entry here.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/challenge/hunting/HuntingController.h"
#include "app/module/challenge/hunting/HuntingResultController.h"
#include "app/module/challenge/hunting/Options.h"
#include "app/module/challenge/hunting/Shop.h"

namespace game::hunting {

// The ladder and the shop fill the screen and name a function id. The purchase and result entries
// leave both fields out, so these keep their defaults.
const Screens screens{
    {.name = HUNTING,
     .path = "app.module.hunting.HuntingController",
     .layout = "View/Hunting/Hunting.csb",
     .functionId = MODULE_ID::pve_2_hunting,
     .fullScreen = true,
     .make = screen<HuntingController>},
    {.name = HUNTING_SHOP,
     .path = "app.module.hunting.ShopController",
     .layout = "View/Hunting/Shop.csb",
     .functionId = MODULE_ID::requ_shop,
     .fullScreen = true,
     .make = screen<ShopController>},
    {.name = HUNTING_SHOP_CONFIRM,
     .path = "app.module.hunting.ShopConfirmController",
     .layout = "View/Hunting/ShopConfirm.csb",
     .make = screen<ShopConfirmController>},
    {.name = HUNTING_RESULT,
     .path = "app.module.hunting.HuntingResultController",
     .layout = "View/Hunting/HuntingResult.csb",
     .make = screen<HuntingResultController>},
};

}  // namespace game::hunting
