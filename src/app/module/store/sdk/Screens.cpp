/*
 * Registers the two payment screens, the purchase terms and the order with a balance. Their names
 * carry the argument types from Options.h, which the controllers use to read the order or the
 * callback.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/store/sdk/MarquPayUIController.h"
#include "app/module/store/sdk/Options.h"
#include "app/module/store/sdk/PurchaseTerms.h"

namespace game::sdk {

const Screens screens{
    {.name = PAY_AGREE,
     .path = "app.module.sdk.KrBuyController",
     .layout = "View/SdkUI/KrBuyUI.csb",
     .functionId = 1057,
     .kind = ScreenKind::STAYING,
     .make = screen<KrBuyController>},
    {.name = MARQU_PAY,
     .path = "app.module.sdk.MarquPayUIController",
     .layout = "View/SdkUI/MarquPayUI.csb",
     .functionId = 100,
     .make = screen<MarquPayUIController>},
};

}  // namespace game::sdk
