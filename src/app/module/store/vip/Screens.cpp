/*
 * Registers the store, the level pages, the level rewards and the level-up pop-up, each with its
 * layout and controller. Other modules open them by the names in Options.h, as the mystery shop
 * does with VIP_PAY.
 */
#include "app/extension/mvc/Screens.h"

#include "app/BuildConfig.h"
#include "app/module/store/vip/Options.h"
#include "app/module/store/vip/VipInfoController.h"
#include "app/module/store/vip/VipPayController.h"
#include "app/module/store/vip/VipRewardPopUp.h"
#include "app/module/store/vip/VipUpPopUp.h"

namespace game::vip {

// Only the store has a condition: its function reads PAY_ENABLE when called, not when this table
// is built.
const Screens screens{
    {.name = VIP_PAY,
     .path = "app.module.vip.VipPayController",
     .layout = "View/VipUI/VipPayUI.csb",
     .fullScreen = true,
     .allowed = [](const ScreenArguments&) { return build.PAY_ENABLE; },
     .make = screen<VipPayController>},
    {.name = VIP_INFO,
     .path = "app.module.vip.VipInfoController",
     .layout = "View/VipUI/VipInfoUI.csb",
     .fullScreen = true,
     .make = screen<VipInfoController>},
    {.name = VIP_REWARD,
     .path = "app.module.vip.VipRewardPopUp",
     .layout = "View/VipUI/VipRewardUI.csb",
     .make = screen<VipRewardPopUp>},
    {.name = VIP_UP,
     .path = "app.module.vip.VipUpPopUp",
     .layout = "View/VipUI/VipUpUI.csb",
     .make = screen<VipUpPopUp>},
};

}  // namespace game::vip
