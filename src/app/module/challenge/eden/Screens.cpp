/*
 * Ties the four Eden screens to their layouts and controllers, so that code elsewhere can open
 * them by the constants in Options.h.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/challenge/eden/EdenDifficultyController.h"
#include "app/module/challenge/eden/EdenGateController.h"
#include "app/module/challenge/eden/EdenLibFightController.h"
#include "app/module/challenge/eden/EdenResultController.h"
#include "app/module/challenge/eden/Options.h"

namespace game::eden {

// Each name also fixes the type of the options that its controller reads through arguments(), so
// name and controller have to be changed together. EDEN_RESULT is the one entry not marked as full
// screen, and EDEN_GATE the one bound to a function id.
const Screens screens{
    {.name = EDEN_GATE,
     .path = "app.module.eden.EdenGateController",
     .layout = "View/EdenUI/gate/GateUI.csb",
     .functionId = MODULE_ID::pve_2_cat,
     .fullScreen = true,
     .make = screen<EdenGateController>},
    {.name = EDEN_DIFFICULTY,
     .path = "app.module.eden.EdenDifficultyController",
     .layout = "View/EdenUI/gate/DifficultyUI.csb",
     .fullScreen = true,
     .make = screen<EdenDifficultyController>},
    {.name = EDEN_LIB_FIGHT,
     .path = "app.module.eden.EdenLibFightController",
     .layout = "View/EdenUI/EdenLibFight.csb",
     .fullScreen = true,
     .make = screen<EdenLibFightController>},
    {.name = EDEN_RESULT,
     .path = "app.module.eden.EdenResultController",
     .layout = "View/EdenUI/EdenResult.csb",
     .make = screen<EdenResultController>},
};

}  // namespace game::eden
