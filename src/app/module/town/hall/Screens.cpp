/*
 * Builds the table that ties the screen names of the hall, the garden, the achievements and the
 * albums to a layout and to a maker of the class that runs it. Code elsewhere in the module opens
 * a screen by its name, such as openUI(ACHI_LVL), and does not build the class itself. Six entries
 * are full screens with a controller, and the other seven leave fullScreen unset and make popups.
 * A new screen needs its class included here, or screen<> has no type to make.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/town/hall/HallController.h"
#include "app/module/town/hall/Options.h"
#include "app/module/town/hall/achievements/AchiFosterController.h"
#include "app/module/town/hall/achievements/AchiLvlPop.h"
#include "app/module/town/hall/achievements/AchiMainController.h"
#include "app/module/town/hall/albums/CardMainController.h"
#include "app/module/town/hall/albums/CardPetController.h"
#include "app/module/town/hall/albums/CardPops.h"
#include "app/module/town/hall/albums/EquipPops.h"
#include "app/module/town/hall/garden/GardenMainController.h"
#include "app/module/town/hall/garden/GardenPops.h"

namespace game::hall {

// The designated initializers must follow the order in which the fields are declared, so an entry
// may leave a field out but can't move it. HALL alone sets a functionId. The paths keep the short
// folders achi and card, while the sources are in achievements and albums, so a path can't be
// derived from an include. ACHI_EQUIP_NORMAL and ACHI_EQUIP_SPINE share EquipPop.csb, so a node
// renamed in that layout concerns both classes.
const Screens screens{
    {.name = HALL,
     .path = "app.module.hall.HallController",
     .layout = "View/Hall/HallUI.csb",
     .functionId = MODULE_ID::hall,
     .fullScreen = true,
     .make = screen<HallController>},
    {.name = GARDEN,
     .path = "app.module.hall.garden.GardenMainController",
     .layout = "View/Hall/Garden/GardenMain.csb",
     .fullScreen = true,
     .make = screen<GardenMainController>},
    {.name = GARDEN_PET_CHOSE,
     .path = "app.module.hall.garden.GardenPetChosePop",
     .layout = "View/Hall/Garden/GardenPetChose.csb",
     .make = screen<GardenPetChosePop>},
    {.name = GARDEN_PET_REMOVE,
     .path = "app.module.hall.garden.GardenPetRemovePop",
     .layout = "View/Hall/Garden/GardenPetRemove.csb",
     .make = screen<GardenPetRemovePop>},
    {.name = ACHI_MAIN,
     .path = "app.module.hall.achi.AchiMainController",
     .layout = "View/Hall/Achi/AchiMain.csb",
     .fullScreen = true,
     .make = screen<AchiMainController>},
    {.name = ACHI_FOSTER,
     .path = "app.module.hall.achi.AchiFosterController",
     .layout = "View/Hall/Achi/AchiFoster.csb",
     .fullScreen = true,
     .make = screen<AchiFosterController>},
    {.name = ACHI_LVL,
     .path = "app.module.hall.achi.AchiLvlPop",
     .layout = "View/Hall/Achi/AchiLvl.csb",
     .make = screen<AchiLvlPop>},
    {.name = CARD_MAIN,
     .path = "app.module.hall.card.CardMainController",
     .layout = "View/Hall/Card/CardMain.csb",
     .fullScreen = true,
     .make = screen<CardMainController>},
    {.name = CARD_PET,
     .path = "app.module.hall.card.CardPetController",
     .layout = "View/Hall/Card/CardPet.csb",
     .fullScreen = true,
     .make = screen<CardPetController>},
    {.name = CARD_PET_DES,
     .path = "app.module.hall.card.CardPetDesPop",
     .layout = "View/Hall/Card/CardPetDes.csb",
     .make = screen<CardPetDesPop>},
    {.name = CARD_ATTRI,
     .path = "app.module.hall.card.CardAttriPop",
     .layout = "View/Hall/Card/CardAttri.csb",
     .make = screen<CardAttriPop>},
    {.name = ACHI_EQUIP_NORMAL,
     .path = "app.module.hall.card.EquipNormalPop",
     .layout = "View/Hall/Card/EquipPop.csb",
     .make = screen<EquipNormalPop>},
    {.name = ACHI_EQUIP_SPINE,
     .path = "app.module.hall.card.EquipSpinePop",
     .layout = "View/Hall/Card/EquipPop.csb",
     .make = screen<EquipSpinePop>},
};

}  // namespace game::hall
