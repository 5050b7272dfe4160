/*
 * Ties each challenge screen's identifier to its layout, its flags and the factory for its
 * controller. The table is a constant at namespace scope, so it is built during static
 * initialization, and its entries should not lean on objects that other source files set up at run
 * time.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/challenge/Options.h"
#include "app/module/challenge/hub/MenuUIController.h"
#include "app/module/challenge/trials/DevilTrialsLevelUIController.h"
#include "app/module/challenge/trials/DevilTrialsRankings.h"
#include "app/module/challenge/trials/DevilTrialsSelectUIController.h"
#include "app/module/challenge/trials/DevilTrialsUIController.h"
#include "app/module/challenge/worldboss/WorldBossChestUIController.h"
#include "app/module/challenge/worldboss/WorldBossUIController.h"

namespace game::challenge {

// The designated fields must keep the order in which the entry type declares them, though any may
// be left out to keep its default. The path strings do not follow the folders of the headers:
// MenuUIController is included from hub, yet its path does not mention it. The two trial screens
// for selection and level share one function id, while the trials screen itself, the rankings, the
// rules and the boss chest set none. The rank info, the rules and the chest also leave fullScreen
// at its default.
const Screens screens{
    {.name = PVE_MENU,
     .path = "app.module.challenge.MenuUIController",
     .layout = "View/Pve/MenuUI.csb",
     .functionId = MODULE_ID::challenges,
     .kind = ScreenKind::SCENE,
     .preload = true,
     .fullScreen = true,
     .make = screen<MenuUIController>},
    {.name = PVE_DEVIL_TRIALS_SELECT,
     .path = "app.module.challenge.DevilTrialsSelectUIController",
     .layout = "View/Pve/DevilTrialsSelectUI.csb",
     .functionId = MODULE_ID::pve_2_trial,
     .fullScreen = true,
     .make = screen<DevilTrialsSelectUIController>},
    {.name = PVE_DEVIL_TRIALS_LEVEL,
     .path = "app.module.challenge.DevilTrialsLevelUIController",
     .layout = "View/Pve/DevilTrialsLevelUI.csb",
     .functionId = MODULE_ID::pve_2_trial,
     .fullScreen = true,
     .make = screen<DevilTrialsLevelUIController>},
    {.name = PVE_DEVIL_TRIALS,
     .path = "app.module.challenge.DevilTrialsUIController",
     .layout = "View/Pve/DevilTrialsUI.csb",
     .fullScreen = true,
     .make = screen<DevilTrialsUIController>},
    {.name = PVE_DEVIL_TRIALS_RANK,
     .path = "app.module.challenge.DevilTrialsRankUIController",
     .layout = "View/Pve/DevilTrialsRankUI.csb",
     .fullScreen = true,
     .make = screen<DevilTrialsRankUIController>},
    {.name = PVE_DEVIL_TRIALS_RANK_INFO,
     .path = "app.module.challenge.DevilTrialsRankInfoUIController",
     .layout = "View/Pve/DevilTrialsRankInfoUI.csb",
     .make = screen<DevilTrialsRankInfoUIController>},
    {.name = PVE_DEVIL_TRIALS_RULE,
     .path = "app.module.challenge.DevilTrialsRuleUIController",
     .layout = "View/Pve/DevilTrialsRuleUI.csb",
     .make = screen<DevilTrialsRuleUIController>},
    {.name = PVE_WORLD_BOSS,
     .path = "app.module.challenge.WorldBossUIController",
     .layout = "View/Pve/WorldBossUI.csb",
     .functionId = MODULE_ID::pve_2_boss,
     .fullScreen = true,
     .make = screen<WorldBossUIController>},
    {.name = PVE_WORLD_BOSS_CHEST,
     .path = "app.module.challenge.WorldBossChestUIController",
     .layout = "View/Pve/WorldBossChestUI.csb",
     .make = screen<WorldBossChestUIController>},
};

}  // namespace game::challenge
