/*
 * Ties the nine tower screen keys to their layouts and controllers in one static table, built when
 * the program starts. Each key comes from Options.h, and the make field names the class that runs
 * the screen. A new tower screen needs a key there and an entry here, with a layout that has the
 * nodes its controller looks up.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/challenge/tower/Options.h"
#include "app/module/challenge/tower/TowerBuyBuff.h"
#include "app/module/challenge/tower/TowerBuyReward.h"
#include "app/module/challenge/tower/TowerChooseChar.h"
#include "app/module/challenge/tower/TowerController.h"
#include "app/module/challenge/tower/TowerEntryController.h"
#include "app/module/challenge/tower/TowerNotices.h"
#include "app/module/challenge/tower/TowerResults.h"

namespace game::tower {

// Designated initialisers must keep the order in which the fields are declared, and a field left
// out takes its default. Only the entry screen names a function id, and only it and the climb fill
// the screen; the other seven leave both out.
const Screens screens{
    {.name = TOWER_ENTRY,
     .path = "app.module.tower.TowerEntryController",
     .layout = "View/Tower/TowerEntry.csb",
     .functionId = MODULE_ID::pve_2_tower,
     .fullScreen = true,
     .make = screen<TowerEntryController>},
    {.name = TOWER_SWEEP_RESULT,
     .path = "app.module.tower.TowerSweepResult",
     .layout = "View/Tower/TowerSweepResult.csb",
     .make = screen<TowerSweepResult>},
    {.name = TOWER,
     .path = "app.module.tower.TowerController",
     .layout = "View/Tower/Tower.csb",
     .fullScreen = true,
     .make = screen<TowerController>},
    {.name = TOWER_BUY_BUFF,
     .path = "app.module.tower.TowerBuyBuff",
     .layout = "View/Tower/TowerBuyBuff.csb",
     .make = screen<TowerBuyBuff>},
    {.name = TOWER_CHOOSE_CHAR,
     .path = "app.module.tower.TowerChooseChar",
     .layout = "View/Tower/TowerChooseChar.csb",
     .make = screen<TowerChooseChar>},
    {.name = TOWER_BUY_REWARD,
     .path = "app.module.tower.TowerBuyReward",
     .layout = "View/Tower/TowerBuyReward.csb",
     .make = screen<TowerBuyReward>},
    {.name = TOWER_FIGHT_RESULT,
     .path = "app.module.tower.TowerFightResultUIController",
     .layout = "View/Tower/TowerFightResult.csb",
     .make = screen<TowerFightResultUIController>},
    {.name = TOWER_RECHARGE,
     .path = "app.module.tower.TowerRecharge",
     .layout = "View/Tower/TowerRecharge.csb",
     .make = screen<TowerRecharge>},
    {.name = TOWER_SHOP,
     .path = "app.module.tower.TowerShop",
     .layout = "View/Tower/TowerShop.csb",
     .make = screen<TowerShop>},
};

}  // namespace game::tower
