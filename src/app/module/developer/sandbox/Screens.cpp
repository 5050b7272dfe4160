/*
 * Registers the screens TEST_SCENE and TEST_BAG, tying each name to a layout and to the controller
 * that is made for it; only the first names a kind, the second keeps the default.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/developer/sandbox/Options.h"
#include "app/module/developer/sandbox/TabSandbox.h"
#include "app/module/developer/sandbox/TestController.h"

namespace game::developer {

const Screens screens{
    {.name = TEST_SCENE,
     .path = "app.module.test.TestController",
     .layout = "View/Test/Test.csb",
     .functionId = 1001,
     .kind = ScreenKind::SCENE,
     .make = screen<TestController>},
    {.name = TEST_BAG,
     .path = "app.module.test.BagUIController",
     .layout = "View/Test/BagUI.csb",
     .functionId = 1002,
     .make = screen<BagUIController>},
};

}  // namespace game::developer
