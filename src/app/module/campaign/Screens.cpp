/*
 * Lists the campaign's screens, tying each name from Options.h to a layout and to the controller
 * that runs it. Opening a screen by its name, as the map does for a stage, relies on the entry
 * here.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/campaign/Options.h"
#include "app/module/campaign/map/PveController.h"
#include "app/module/campaign/ruins/ResetUIController.h"
#include "app/module/campaign/ruins/RuinGlanceUIController.h"
#include "app/module/campaign/ruins/RuinLevelUIController.h"
#include "app/module/campaign/stage/LevelUIController.h"
#include "app/module/campaign/stage/StarChests.h"
#include "app/module/campaign/stage/SweepUIController.h"

namespace game::campaign {

// The map alone is a scene, preloaded and full-screen; the other entries leave those fields at
// their defaults. The two level screens take the same options and differ in controller and layout,
// so a caller chooses between them by name. The paths are plain strings that the compiler can't
// check, and they don't follow the folders of the headers above, so moving a header doesn't call
// for a new path.
const Screens screens{
    {.name = PVE,
     .path = "app.module.pve.PveController",
     .layout = "View/Pve/PveUI.csb",
     .kind = ScreenKind::SCENE,
     .preload = true,
     .fullScreen = true,
     .make = screen<PveController>},
    {.name = PVE_LEVEL,
     .path = "app.module.pve.LevelUIController",
     .layout = "View/Pve/LevelUI.csb",
     .make = screen<LevelUIController>},
    {.name = PVE_BOSS_LEVEL,
     .path = "app.module.pve.BossLevelUIController",
     .layout = "View/Pve/BossLevelUI.csb",
     .make = screen<BossLevelUIController>},
    {.name = PVE_CHEST,
     .path = "app.module.pve.ChestUIController",
     .layout = "View/Pve/StarChests.csb",
     .make = screen<ChestUIController>},
    {.name = PVE_SWEEP,
     .path = "app.module.pve.SweepUIController",
     .layout = "View/Pve/SweepUI.csb",
     .make = screen<SweepUIController>},
    {.name = PVE_RUIN_LEVEL,
     .path = "app.module.pve.RuinLevelUIController",
     .layout = "View/Pve/RuinLevelUI.csb",
     .make = screen<RuinLevelUIController>},
    {.name = PVE_RUIN_GLANCE,
     .path = "app.module.pve.RuinGlanceUIController",
     .layout = "View/Pve/RuinGlanceUI.csb",
     .make = screen<RuinGlanceUIController>},
    {.name = PVE_RESET,
     .path = "app.module.pve.ResetUIController",
     .layout = "View/Pve/ResetUI.csb",
     .make = screen<ResetUIController>},
    {.name = PVE_NO_RESET,
     .path = "app.module.pve.NoResetUIController",
     .layout = "View/Pve/NoResetUI.csb",
     .make = screen<NoResetUIController>},
};

}  // namespace game::campaign
