/*
 * Describes the four pet screens in one table: the key that opens each, its layout, and how its
 * controller is made. The table is built during static initialisation, so its entries can't rely
 * on anything set up later.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/heroes/pet/PetGetUI.h"
#include "app/module/heroes/pet/PetMainController.h"
#include "app/module/heroes/pet/PetRelationShipPop.h"
#include "app/module/heroes/pet/panel/PetProController.h"

namespace game::pet {

// `path` is a name of its own and doesn't follow the folders: PetProController is included from
// panel, yet its path says pro.
const Screens screens{
    {.name = PET,
     .path = "app.module.pet.PetMainController",
     .layout = "View/PetUI/PetMainUI.csb",
     .functionId = MODULE_ID::pet,
     .fullScreen = true,
     .make = screen<PetMainController>},
    {.name = PET_PRO,
     .path = "app.module.pet.pro.PetProController",
     .layout = "View/PetUI/PetProUI.csb",
     .fullScreen = true,
     .make = screen<PetProController>},
    {.name = PET_GET,
     .path = "app.module.pet.PetGetUI",
     .layout = "View/PetUI/PetGetUI.csb",
     .make = screen<PetGetUI>},
    {.name = PET_RELATION_SHIP,
     .path = "app.module.pet.PetRelationShipPop",
     .layout = "View/PetUI/PetRelationShipPop.csb",
     .make = screen<PetRelationShipPop>},
};

}  // namespace game::pet
