/*
 * Lists the popups for buying coins and stamina, and the one with the result of a coin purchase.
 * That last one is opened with a reward as its argument, which its controller reads when it loads.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/town/main/Options.h"
#include "app/module/town/main/purchase/MainBuyCoinController.h"
#include "app/module/town/main/purchase/MainBuyPowerController.h"

namespace game::town {

const Screens purchaseScreens{
    {.name = MAIN_BUY_COIN,
     .path = "app.module.main.MainBuyCoinController",
     .layout = "View/Main/BuyCoinUI.csb",
     .make = screen<MainBuyCoinController>},
    {.name = MAIN_COIN_RESULT,
     .path = "app.module.main.MainCoinResultController",
     .layout = "View/Main/CoinResultUI.csb",
     .make = screen<MainCoinResultController>},
    {.name = MAIN_BUY_POWER,
     .path = "app.module.main.MainBuyPowerController",
     .layout = "View/Main/BuyPowerUI.csb",
     .make = screen<MainBuyPowerController>},
};

}  // namespace game::town
