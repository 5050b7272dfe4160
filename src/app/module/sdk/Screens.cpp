/*
 * Ties MARQU_PAY to its layout and to the controller that is made for it, in a constant table.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/sdk/MarquPayUIController.h"
#include "app/module/sdk/Options.h"

namespace game::sdk {

const Screens screens{
    {.name = MARQU_PAY,
     .path = "app.module.sdk.MarquPayUIController",
     .layout = "View/SdkUI/MarquPayUI.csb",
     .functionId = 100,
     .make = screen<MarquPayUIController>},
};

}  // namespace game::sdk
