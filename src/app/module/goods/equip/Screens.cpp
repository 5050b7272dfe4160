/*
 * Lists the screens of the equipment module in one table, tying the name that opens a screen to a
 * class path, a layout and a factory for its controller. The controllers come from the headers
 * included above, so a new popup needs its class there and an entry here.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/goods/equip/CardSelectUIController.h"
#include "app/module/goods/equip/EquipSelectUIController.h"
#include "app/module/goods/equip/EquipUIController.h"
#include "app/module/goods/equip/Options.h"
#include "app/module/goods/equip/ResultPopups.h"
#include "app/module/goods/equip/SuitUIController.h"

namespace game::equip {

// The star and blessing results share ResultUI.csb and differ in their controllers, so renaming a
// node in that layout affects both. The path strings don't follow the source folders
// (app.module.equip against app/module/goods/equip), so don't derive one from the other. Only the
// first entry sets functionId and fullScreen.
const Screens screens{
    {.name = EQUIP,
     .path = "app.module.equip.EquipUIController",
     .layout = "View/EquipUI/EquipUI.csb",
     .functionId = MODULE_ID::equip_intensify,
     .fullScreen = true,
     .make = screen<EquipUIController>},
    {.name = EQUIP_SELECT,
     .path = "app.module.equip.SelectUIController",
     .layout = "View/EquipUI/SelectUI.csb",
     .make = screen<SelectUIController>},
    {.name = EQUIP_CARD_SELECT,
     .path = "app.module.equip.CardSelectUIController",
     .layout = "View/EquipUI/CardSelectUI.csb",
     .make = screen<CardSelectUIController>},
    {.name = EQUIP_SUIT,
     .path = "app.module.equip.SuitUIController",
     .layout = "View/EquipUI/SuitUI.csb",
     .make = screen<SuitUIController>},
    {.name = EQUIP_ALERT,
     .path = "app.module.equip.EquipAlertPop",
     .layout = "View/EquipUI/EquipAlert.csb",
     .make = screen<EquipAlertPop>},
    {.name = EQUIP_UPGRADE_RESULT,
     .path = "app.module.equip.UpgradeResultUIController",
     .layout = "View/EquipUI/ResultUI.csb",
     .make = screen<UpgradeResultUIController>},
    {.name = EQUIP_DESTINY_RESULT,
     .path = "app.module.equip.DestinyResultUIController",
     .layout = "View/EquipUI/ResultUI.csb",
     .make = screen<DestinyResultUIController>},
    {.name = EQUIP_CARD_UPGRADE_RESULT,
     .path = "app.module.equip.CardUpgradeResultUIController",
     .layout = "View/EquipUI/CardUpgradeResultUI.csb",
     .make = screen<CardUpgradeResultUIController>},
};

}  // namespace game::equip
