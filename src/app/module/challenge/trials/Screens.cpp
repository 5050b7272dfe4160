/*
 * Registers the devil trials' screens in one table, tying each key from Options.h to its layout
 * and to the factory for its controller. Opening a screen by key depends on its entry here, so a
 * new screen needs both a key and an entry.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/challenge/trials/DevilTrialsLevelUIController.h"
#include "app/module/challenge/trials/DevilTrialsRankings.h"
#include "app/module/challenge/trials/DevilTrialsSelectUIController.h"
#include "app/module/challenge/trials/DevilTrialsUIController.h"
#include "app/module/challenge/trials/Options.h"

namespace game::challenge {

// The fields are designated initializers, which must keep the order of the struct's members; a
// field left out keeps its default. Only the select and level screens carry a functionId, and the
// rank info and rule screens leave fullScreen out. The paths don't follow the C++ namespace, so
// they can't be derived from the class names.
const Screens trialsScreens{
    {.name = PVE_DEVIL_TRIALS_SELECT,
     .path = "app.module.pve.DevilTrialsSelectUIController",
     .layout = "View/Pve/DevilTrialsSelectUI.csb",
     .functionId = MODULE_ID::pve_2_trial,
     .fullScreen = true,
     .make = screen<DevilTrialsSelectUIController>},
    {.name = PVE_DEVIL_TRIALS_LEVEL,
     .path = "app.module.pve.DevilTrialsLevelUIController",
     .layout = "View/Pve/DevilTrialsLevelUI.csb",
     .functionId = MODULE_ID::pve_2_trial,
     .fullScreen = true,
     .make = screen<DevilTrialsLevelUIController>},
    {.name = PVE_DEVIL_TRIALS,
     .path = "app.module.pve.DevilTrialsUIController",
     .layout = "View/Pve/DevilTrialsUI.csb",
     .fullScreen = true,
     .make = screen<DevilTrialsUIController>},
    {.name = PVE_DEVIL_TRIALS_RANK,
     .path = "app.module.pve.DevilTrialsRankUIController",
     .layout = "View/Pve/DevilTrialsRankUI.csb",
     .fullScreen = true,
     .make = screen<DevilTrialsRankUIController>},
    {.name = PVE_DEVIL_TRIALS_RANK_INFO,
     .path = "app.module.pve.DevilTrialsRankInfoUIController",
     .layout = "View/Pve/DevilTrialsRankInfoUI.csb",
     .make = screen<DevilTrialsRankInfoUIController>},
    {.name = PVE_DEVIL_TRIALS_RULE,
     .path = "app.module.pve.DevilTrialsRuleUIController",
     .layout = "View/Pve/DevilTrialsRuleUI.csb",
     .make = screen<DevilTrialsRuleUIController>},
};

}  // namespace game::challenge
