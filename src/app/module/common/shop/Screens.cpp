/*
 * Registers the shop screen and the module ids that lead to it.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/config/goods/Shop_Currency.h"
#include "app/extension/mvc/Pages.h"
#include "app/module/common/Options.h"
#include "app/module/common/shop/ShopUIController.h"

namespace game::common {

const Screens shopScreens{
    {.name = SHOP,
     .path = "app.module.common.ShopUIController",
     .layout = "View/Common/ShopUI.csb",
     .fullScreen = true,
     .make = screen<ShopUIController>},
};

// All four open the same screen. The type travels in its arguments, and ShopUIController::init
// picks the configuration, background and keeper by it.
const Pages shops{
    {MODULE_ID::pvp_shop, SHOP, {.type = Shop_CurrencyRow::ARENA}},
    {MODULE_ID::tower_shop, SHOP, {.type = Shop_CurrencyRow::TOWER}},
    {MODULE_ID::union_shop, SHOP, {.type = Shop_CurrencyRow::GUILD}},
    {MODULE_ID::zu_shop, SHOP, {.type = Shop_CurrencyRow::GROUP_BATTLE}},
};

}  // namespace game::common
