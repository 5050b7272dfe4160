/*
 * Ties the smelter's screen keys to the controllers that serve them. Each entry joins a typed key
 * from Options.h to a path, a layout and the factory that makes its controller, and the key's type
 * sets which options an opener passes. The melting tabs and pop-ups thus meet only through these
 * keys and their callbacks.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/goods/smelt/ForgePopups.h"
#include "app/module/goods/smelt/MeltPopups.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/goods/smelt/SmeltUIController.h"

namespace game::smelt {

// SMELT alone has a functionId and fills the screen. SMELT_GAIN and SMELT_GAIN_EX share
// GainUI.csb, so a node renamed in that layout must suit both controllers.
const Screens screens{
    {.name = SMELT,
     .path = "app.module.smelt.SmeltUIController",
     .layout = "View/SmeltUI/SmeltUI.csb",
     .functionId = MODULE_ID::forge,
     .fullScreen = true,
     .make = screen<SmeltUIController>},
    {.name = SMELT_EQUIP_SELECT,
     .path = "app.module.smelt.SmeltEquipSelectUIController",
     .layout = "View/SmeltUI/EquipSelectUI.csb",
     .make = screen<SmeltEquipSelectUIController>},
    {.name = SMELT_EQUIP_PREVIEW,
     .path = "app.module.smelt.EquipPreviewUIController",
     .layout = "View/SmeltUI/EquipPreviewUI.csb",
     .make = screen<EquipPreviewUIController>},
    {.name = SMELT_GAIN,
     .path = "app.module.smelt.SmeltGainUIController",
     .layout = "View/SmeltUI/GainUI.csb",
     .make = screen<SmeltGainUIController>},
    {.name = SMELT_GAIN_EX,
     .path = "app.module.smelt.SmeltGainExUIController",
     .layout = "View/SmeltUI/GainUI.csb",
     .make = screen<SmeltGainExUIController>},
    {.name = SMELT_EQUIP_QUA_SELECT,
     .path = "app.module.smelt.SmeltEquipQuaSelectUIController",
     .layout = "View/SmeltUI/QuaSelectUI.csb",
     .make = screen<SmeltEquipQuaSelectUIController>},
    {.name = SMELT_CARD,
     .path = "app.module.smelt.SmeltCardController",
     .layout = "View/SmeltUI/SmeltCard.csb",
     .make = screen<SmeltCardController>},
};

}  // namespace game::smelt
