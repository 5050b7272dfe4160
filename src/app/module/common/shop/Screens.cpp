#include "app/extension/mvc/Screens.h"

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

}  // namespace game::common
