/*
 * Enters two screens in a table, each with its own layout and function id. TEST_SCENE is given the
 * kind SCENE, while TEST_BAG keeps the default kind.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/test/BagUIController.h"
#include "app/module/test/Options.h"
#include "app/module/test/TestController.h"

namespace game::test {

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

}  // namespace game::test
